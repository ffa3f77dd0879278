/*
 * Plays the opening of a lucky bag in two routines, then lets the player touch the items. Open
 * stores the title and the set and asks for a view update, which builds and shuffles the item list
 * and starts EffectPickMultiResult. That routine drops the bags and passes on to
 * EffectPickMultiResultFinish, which reveals the items one at a time; the skip button jumps there
 * early. effectPlay is true from the first routine until EffectEnd. Start has to run before the
 * first drop, because it loads the curves and records the resting places.
 */
#include "game/ui/screens/draws/LuckyBagEffectWidget.h"

#include "engine/math/Random.h"
#include "engine/scene/Declare.h"
#include "engine/tween/PositionTween.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/services/SoundManager.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/effects/TAnimationCurve.h"
#include "schema/wire/LuckyBag.h"

#include <algorithm>

using engine::Label;
using engine::SceneObject;
using engine::Vector3;

static const engine::Declares<LuckyBagEffectWidget, PopupBaseType1> declaredLuckyBagEffectWidget(
    "LuckyBagEffectWidget", [](auto& type) {
      using Screen = LuckyBagEffectWidget;
      type.Field("effectBox", &Screen::effectBox);
      type.Field("resultView", &Screen::resultView);
      type.Field("exitBtn", &Screen::exitBtn);
      type.Field("skipBtn", &Screen::skipBtn);
      type.Operation("OnClickSkip", &Screen::OnClickSkip);
      type.Operation("OnClickItem", &Screen::OnClickItem);
      type.Operation("OnClickClose", &Screen::OnClickClose);
      type.Operation("OnNavigateBack", &Screen::OnNavigateBack);
    });

constexpr float kBagFalls = 0.7f, kIconGrows = 0.5f;
constexpr Vector3 kSpecial = {1.5f, 1.5f, 1};

void LuckyBagEffectWidget::Open(std::string title, std::shared_ptr<Kivra::LuckyBagEventSet> set) {
  WidgetManager::Instance().Show<LuckyBagEffectWidget>([&](LuckyBagEffectWidget* screen) {
    if (!screen) return;
    screen->strTitle = std::move(title);
    screen->eventSet = std::move(set);
    screen->SetDirtyView();
  });
}

void LuckyBagEffectWidget::Start() {
  heightCurve = TAnimationCurve::Load("AnimCurves/PopupExpandSlideV");
  scaleCurve = TAnimationCurve::Load("AnimCurves/UnitExpandScale");
  // Records the places before Drop moves any bag; read later, they could be positions in mid-fall.
  // The index is the number in the child's name, which need not be its order among the children.
  for (int i = 0; i < effectBox->ChildCount(); i++) {
    restPlaces_.push_back(effectBox->At(std::to_string(i))->LocalPosition());
  }
  SetupViewTransform(object->At("Child"));
}

void LuckyBagEffectWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void LuckyBagEffectWidget::OnUpdateView() {
  items = eventSet ? TItem::ListOf(*eventSet) : std::vector<TItem>();
  // A missing set counts as an empty list, so the screen closes instead of playing an opening
  // without items.
  items.empty() ? Hide() : UpdateView();
}

void LuckyBagEffectWidget::UpdateView() {
  viewTransform->At<Label>("Title/Label")->text = strTitle;
  ShuffleList();
  // Ends the routine of an earlier opening, because two of them would drive the same objects.
  StopAllRoutines();
  StartRoutine(EffectPickMultiResult());
}

void LuckyBagEffectWidget::ShuffleList() {
  for (std::size_t i = 0; i < items.size(); i++) {
    // Swaps each place with a random one from itself to the end. With 5 items and i = 2, a random
    // value of 0.5 gives 2 + 1 = 3. A value of 1 would give 5, which is past the end, so the next
    // line limits it to 4.
    auto chosen = i + static_cast<std::size_t>(engine::RandomValue() * static_cast<float>(items.size() - i));
    std::swap(items[i], items[std::min(chosen, items.size() - 1)]);
  }
}

int LuckyBagEffectWidget::ShownCount() const {
  // Items beyond the number of places in the template are not shown, and the other methods use
  // this count to stay inside both lists.
  return std::min(resultView->ChildCount(), static_cast<int>(items.size()));
}

// ---- The bags fall

void LuckyBagEffectWidget::ShowEffect(std::string_view name) {
  if (!particleCamera) {
    particleCamera = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::UtilityObject, "Particle Camera", nullptr);
  }
  if (particleCamera) ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, name, particleCamera.Get());
}

engine::Routine LuckyBagEffectWidget::EffectPickMultiResult() {
  effectPlay = true;
  // Hides the exit button too, which comes back only in EffectEnd; the skip button returns after
  // the first short wait.
  for (SceneObject* part : {effectBox.Get(), resultView.Get(), exitBtn.Get(), skipBtn.Get()}) part->SetActive(false);
  for (SceneObject* list : {effectBox.Get(), resultView.Get()}) {
    for (SceneObject* child : list->Children()) child->SetActive(false);
  }
  if (particleCamera) particleCamera->Destroy();
  // With the reference empty, ShowEffect creates a new camera. The white effect of the second
  // routine then uses the same one.
  particleCamera = nullptr;
  ShowEffect("FX_Gacha");
  co_yield engine::WaitForSeconds(0.1f);
  skipBtn->SetActive(true);
  SoundManager::Instance().PlayUI(-1, "2D-Gacha-Step", 0.6f, false);
  effectBox->SetActive(true);
  // The bags start 0.2 seconds apart but fall for 0.7, so several are in the air at once.
  for (int i = 0; i < effectBox->ChildCount(); i++) {
    Drop(effectBox->At(std::to_string(i)), restPlaces_[static_cast<std::size_t>(i)]);
    co_yield engine::WaitForSeconds(0.2f);
  }
  effectBox->GetComponent<engine::PositionTween>()->SetEnabled(true);
  // The last bag still has about 0.5 seconds to fall here, so this wait also covers the end of its
  // fall.
  co_yield engine::WaitForSeconds(2.5f);
  // Has to stay the last step, because it stops all routines of this screen, including this one.
  PickMultiResultFinish();
}

void LuckyBagEffectWidget::Drop(SceneObject* bag, Vector3 place) const {
  auto height = static_cast<float>(WidgetManager::Instance().GetHeight());
  // A fall left over from an interrupted opening would otherwise go on moving the bag.
  engine::Tweens::Cancel(bag);
  bag->SetLocalPosition({place.x, height * (heightCurve.At(0) + 1), 0});
  bag->SetActive(true);
  bag->SetLocalScale(Vector3::One() * scaleCurve.At(0));
  // The value runs from 1 to 0 as a share of the screen height, and the bag stops at its resting
  // place. With a height of 720 and a resting y of 100, 0.5 puts the bag at 360, while 0.1 would
  // give 72, so it stays at 100.
  engine::Tweens::Value(bag, 1.0f, 0.0f, kBagFalls, [bag, place, height](float left) {
    bag->SetLocalPosition({place.x, std::max(place.y, height * left), 0});
  }).Ease(heightCurve);
  engine::Tweens::Scale(bag, Vector3::One(), kBagFalls).Ease(scaleCurve);
}

void LuckyBagEffectWidget::OnClickSkip() {
  // effectPlay stays true while the items appear, so it alone does not stop a second skip. Hiding
  // the button in PickMultiResultFinish does that.
  if (effectPlay) PickMultiResultFinish();
}

// ---- The contents appear

void LuckyBagEffectWidget::PickMultiResultFinish() {
  skipBtn->SetActive(false);
  // After a skip the first routine is still waiting, and would call this method again when its
  // time is over.
  StopAllRoutines();
  StartRoutine(EffectPickMultiResultFinish());
}

engine::Routine LuckyBagEffectWidget::EffectPickMultiResultFinish() {
  effectPlay = true;
  ShowEffect("FX_Gacha_White");
  effectBox->GetComponent<engine::PositionTween>()->SetEnabled(false);
  effectBox->SetActive(false);
  co_yield engine::WaitForSeconds(1);
  SoundManager::Instance().PlayUI(-1, "2D-Gacha-Stop", 0.2f, false);
  resultView->SetActive(true);
  for (int i = 0; i < ShownCount(); i++) {
    const TItem& item = items[static_cast<std::size_t>(i)];
    SceneObject* view = resultView->At(std::to_string(i));
    bool isSpecial = item.type == TItemType::Specialty;
    view->SetActive(true);
    view->At("Deco")->SetActive(false);
    // Both labels get the amount, and a single item gets none. SCount is visible while the item is
    // at rest, and Count while it is selected in OnClickItem.
    for (const char* count : {"SCount", "Count"}) {
      view->At<Label>(count)->text = item.count < 2 ? "" : ToNumberString(item.count);
    }
    view->At("SCount")->SetActive(true);
    view->At("Count")->SetActive(false);
    auto* icon = view->At<engine::TextureWidget>("Icon");
    icon->texture = item.Picture();
    icon->object->At("Twinkle")->SetActive(isSpecial);
    icon->object->SetLocalScale(Vector3::One());
    // A special icon grows to 2.5 and then shrinks to its resting size of 1.5. The wait of 0.8
    // seconds lets the first tween of 0.5 seconds end before the second starts. Such an item takes
    // 1.8 seconds in all, any other 0.5.
    if (isSpecial) {
      engine::Tweens::Scale(icon->object, {2.5f, 2.5f, 1}, kIconGrows).Ease(heightCurve);
      co_yield engine::WaitForSeconds(0.8f);
      engine::Tweens::Scale(icon->object, kSpecial, kIconGrows).Ease(heightCurve);
    }
    co_yield engine::WaitForSeconds(isSpecial ? 1 : 0.5f);
  }
  EffectEnd();
}

void LuckyBagEffectWidget::EffectEnd() {
  effectPlay = false;
  exitBtn->SetActive(true);
}

void LuckyBagEffectWidget::OnClickItem(SceneObject* item) {
  int pressed = GUIUtil::NumberOf(*item, -1);
  // The number becomes an index into the items and the name of a child, so one outside the shown
  // range must end here.
  if (pressed < 0 || pressed >= ShownCount()) return;
  for (int i = 0; i < ShownCount(); i++) {
    SceneObject* view = resultView->At(std::to_string(i));
    SceneObject* icon = view->At("Icon");
    bool isIt = i == pressed;
    for (const char* part : {"Deco", "Count"}) view->At(part)->SetActive(isIt);
    view->At("SCount")->SetActive(!isIt);
    // The twinkle was switched on for special items only, so it tells which size the icon returns
    // to when another item is selected.
    Vector3 rest = icon->At("Twinkle")->IsActiveSelf() ? kSpecial : Vector3::One();
    engine::Tweens::Scale(icon, isIt ? Vector3{2, 2, 1} : rest, 0.5f).Ease(scaleCurve);
  }
  const TItem& shown = items[static_cast<std::size_t>(pressed)];
  // Crystals are a gift here, so they are not named like bought ones.
  bool isCrystal = shown.type == TItemType::Crystal;
  bool isDescribed = shown.type == TItemType::Artifact || shown.type == TItemType::Specialty;
  item->At<Label>("Deco/Label")->text = isCrystal ? StringUtil::GetUIString("Crystal") : shown.Name();
  item->At<Label>("Deco/Desc")->text = isDescribed ? shown.Description() : "";
}
