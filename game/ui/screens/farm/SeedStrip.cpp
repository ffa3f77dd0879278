#include "game/ui/screens/farm/SeedStrip.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/actions/FarmActions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/screens/masters/ChooseWorkMasterButton.h"
#include "game/ui/screens/shared/ElementLabel.h"
#include "game/ui/screens/storage/StorageItemChooseButton.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Crop.h"
#include "schema/design/Land.h"
#include "schema/design/Stuff.h"

#include <algorithm>
#include <utility>

static const engine::Declares<SeedStrip, PopupBaseType0> declaredSeedStrip("SeedStrip", [](auto& type) {
  type.Operation("OnClickLeftArrow", &SeedStrip::OnClickLeftArrow);
  type.Operation("OnClickRightArrow", &SeedStrip::OnClickRightArrow);
  type.Operation("OnClickClose", &SeedStrip::OnClickClose);
  type.Operation("OnClickElementExplainButton", &SeedStrip::OnClickElementExplainButton);
  type.Operation("OnNavigateBack", &SeedStrip::OnNavigateBack);
});

void SeedStrip::Awake() {
  _buttons = object->At("Child/Panel/Buttons");
  SetupViewTransform(object->At("Child"));
}

engine::Panel& SeedStrip::Strip() const { return *object->At<engine::Panel>("Child/Panel"); }

void SeedStrip::UpdateDataSource() {
  _buttonInfo = OfferedSeeds();
  std::ranges::stable_sort(_buttonInfo, {}, [](const ButtonInfo& info) {
    return std::pair(info.SeedType != Kivra::Blueprint::SeedType::Star, info.StuffRef->LevLimit());
  });
}

void SeedStrip::OnUpdateView() {
  engine::SceneObject* target = GetComponent<TFollowObject>()->Target();
  auto plot = FarmManager::Instance().FindShownBy(target);
  std::int32_t element = plot ? plot->Data->Element : 0;
  UpdateDataSource();
  for (engine::SceneObject* button : _buttons->Children()) button->DestroyNow();
  ElementLabel::Show(object->At<engine::Label>("Child/Element"), element);
  for (const ButtonInfo& info : _buttonInfo) AddButton(info, target, element);
  _buttons->GetComponent<engine::Grid>()->Reposition();
  object->At<engine::Widget>("Child/Panel/Cells")->SetWidth(ScrollRange() + AUTO_DRAG_X - 2 * Strip().clipSoftness->x);

  for (auto part : {"Child/ArrowL", "Child/BGColliderL", "Child/ArrowR", "Child/BGColliderR"}) {
    object->At(part)->SetActive(std::ssize(_buttonInfo) > MIN_COUNT_FOR_ARROW);
  }
  ScrollTo(std::min(-GetKind().lastScrollPos, ScrollRange()));
  if (auto* worker = GetComponentInChildren<ChooseWorkMasterButton>(true); worker && plot) worker->SetWorkContent(plot);
}

void SeedStrip::AddButton(const ButtonInfo& info, engine::SceneObject* plot, std::int32_t element) {
  auto original = WidgetManager::Instance().GetPrefab(GetKind().buttonTemplate);
  std::string name = std::to_string(_buttons->ChildCount());
  engine::SceneObject* made = engine::SceneObject::Instantiate(original->Root(), _buttons.Get());
  made->SetName(name);
  const Kivra::Blueprint::Stuff& seed = *info.StuffRef;
  auto* button = made->GetComponent<StorageItemChooseButton>();
  InputTarget touched{.target = plot, .identity = plot ? plot->GetComponent<Identity>() : nullptr};
  button->action = std::make_shared<FarmActionSeedCropDrag>(touched, seed.ID());
  button->target = plot;
  button->SetupStuffItem(seed, Designs().LandCrop->Item(seed.ID()).get(), element);
  made->GetComponent<TButtonEnabler>()->enableButton = Me().Money->Coin() >= seed.Price();
}

engine::SceneObject* SeedStrip::GetButton(std::int32_t stuffRefID) const {
  auto found = std::ranges::find(_buttonInfo, stuffRefID, [](const ButtonInfo& info) { return info.StuffRef->ID(); });
  return found == _buttonInfo.end() ? nullptr : _buttons->Find(std::to_string(found - _buttonInfo.begin()));
}

float SeedStrip::ScrollRange() const {
  float width = _buttons->GetComponent<engine::Grid>()->cellWidth * static_cast<float>(_buttonInfo.size());
  return std::max(width - AUTO_DRAG_X, 0.f);
}

void SeedStrip::ScrollTo(float offset) {
  engine::SceneObject* strip = Strip().object;
  strip->SetLocalPosition({-offset, strip->LocalPosition().y, 0});
  Strip().SetClipOffset({offset, 0});
}

void SeedStrip::SetCropPosition(bool toRight) {
  if (engine::Tweens::IsRunning(tweenID_)) return;
  float from = Strip().ClipOffset().x;
  float to = std::clamp(std::trunc(from) + (toRight ? AUTO_DRAG_X : -AUTO_DRAG_X), 0.f, std::trunc(ScrollRange()));
  Strip().GetComponent<engine::ScrollView>()->DisableSpring();
  tweenID_ = engine::Tweens::Value(object, from, to, 0.4f, [this](float offset) { ScrollTo(offset); })
                 .Ease(engine::EaseType::easeInOutQuad)
                 .Id();
}

void SeedStrip::UpdateWidgetState() {
  EnableArrow();
  PopupBaseType0::UpdateWidgetState();
}

void SeedStrip::EnableArrow() {
  constexpr float kSlack = 10;
  auto* left = object->At<TButtonEnabler>("Child/ArrowL");
  if (!left->object->IsActive()) return;
  left->enableButton = Strip().ClipOffset().x >= kSlack;
  object->At<TButtonEnabler>("Child/ArrowR")->enableButton = Strip().ClipOffset().x <= ScrollRange() - kSlack;
}

void SeedStrip::OnBeginExpand() {
  auto& camera = GameManager::Scene->CameraController;
  if (camera && attachTarget) camera->SetLookAtTarget(attachTarget.Get());
}

void SeedStrip::OnBeginShrink() {
  if (UIManager::Instance().IsTutorialMode()) WidgetManager::Instance().Hide("Touch Arrow Surface Widget");
  GetKind().lastScrollPos = std::min(Strip().object->LocalPosition().x, 0.f);
  engine::Tweens::Cancel(std::exchange(tweenID_, 0));
}

void SeedStrip::OnClickClose() {
  if (IsExpanded()) Shrink();
}

void SeedStrip::OnClickElementExplainButton() { ElementLabel::Explain(GetKind().faqGroup); }

void SeedStrip::OnNavigateBack() { UIManager::Instance().DeselectObject(); }
