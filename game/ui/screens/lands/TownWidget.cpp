/*
 * Fills the list of lands that the player can travel to, and presents a newly added town in a view
 * on top of it. OnSetupView activates the remembered tab, which rebuilds the cards from the town's
 * data. The button for choosing lands replaces this screen with TownSelectWidget.
 */
#include "game/ui/screens/lands/TownWidget.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/ParseNumber.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/effects/TAnimationCurve.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/lands/TownSelectWidget.h"
#include "game/ui/screens/lands/TownSlot.h"
#include "schema/design/Land.h"
#include "schema/design/Town.h"
#include "schema/text/World.h"
#include "schema/wire/Town.h"

#include <algorithm>

static const engine::Declares<TownWidget, PopupBaseType1> declaredTownWidget("TownWidget", [](auto& type) {
  type.Operation("OnClickTab", &TownWidget::OnClickTab);
  type.Operation("HideTownAddedView", &TownWidget::HideTownAddedView);
  type.Operation("OnClickTownSetting", &TownWidget::OnClickTownSetting);
  type.Operation("OnClickClose", &TownWidget::OnClickClose);
  type.Operation("OnNavigateBack", &TownWidget::OnClickClose);
});

void TownWidget::Start() { SetupViewTransform(object->At("DRT")); }

void TownWidget::OnSetupView() {
  ActivateTab(activeTab);
  HideTownAddedView();
  const DataManager& game = DataManager::Instance();
  // Locked lands count too. Otherwise an owner whose lands are all locked could not reach the
  // screen where they are chosen.
  bool hasLand =
      std::ranges::any_of(game.Town->TownLands, [](auto& land) { return land->TownRef() > TownCellData::kHome; });
  viewTransform->At("btnSetting")->SetActive(hasLand && game.IsInMyTown());
}

// Tab 1 is the one tab with a view here. Another number switches it off and shows no list.
void TownWidget::ActivateTab(int tab) {
  activeTab = tab;
  viewTransform->At("tab/1/on")->SetActive(tab == 1);
  viewTransform->At("tab/1/off")->SetActive(tab != 1);
  viewTransform->At("view/1")->SetActive(tab == 1);
  if (tab == 1) UpdateMultiTownSlots();
}

void TownWidget::OnClickTab(engine::SceneObject* tab) {
  int number = 0;
  // The tab's object is named after its number, such as "1". Names that are not numbers are
  // ignored.
  if (TryParseNumber(tab->Name(), number)) ActivateTab(number);
}

void TownWidget::UpdateMultiTownSlots() {
  auto* grid = viewTransform->At<UIReuseGrid>("view/1/View/Rows");
  std::vector<std::shared_ptr<TownCellData>> towns;
  auto add = [&towns](std::shared_ptr<Kivra::Blueprint::LandRelation> design, std::int32_t townRef) {
    // The size before the insertion becomes the card's index. With two worked lands, the home land
    // gets 0, the lands 1 and 2, and the last card 3.
    towns.push_back(std::make_shared<TownCellData>(static_cast<int>(towns.size()), design, townRef));
  };
  add(nullptr, TownCellData::kHome);
  // A copy, so that sorting does not change the order of the town's own data.
  auto lands = DataManager::Instance().Town->TownLands;
  std::ranges::stable_sort(lands, {}, [](auto& land) { return land->TownRef(); });
  for (const auto& land : lands) {
    if (land->TownRef() <= TownCellData::kHome || land->Lock()) continue;
    add(Designs().LandRelation->Item(land->TownCfgRef()), land->TownRef());
  }
  add(nullptr, TownCellData::kMoreLand);
  grid->Fill(towns);
}

void TownWidget::ShowTownAddedView(const std::shared_ptr<Kivra::Blueprint::Town>& town) {
  viewTransform->At("view_for_add")->SetActive(true);
  engine::SceneObject* view = viewTransform->At("view_for_add/DRT");
  auto texts = BlueprintExtensions::L10N(town);
  view->At<engine::TextureWidget>("texture")->texture = ResourceHelper::GetMultiTownTexture(town->Name());
  view->At<engine::Label>("deco/label")->text = texts->ExtName();
  auto* desc = view->At<engine::Label>("deco/desc");
  desc->text = texts->Desc();
  // The text fades in after a delay of 0.8 seconds and must be invisible until then.
  desc->SetAlpha(0);

  // The tweens may use `view` and `desc`, because a tween ends when its object is destroyed.
  engine::Curve curve = TAnimationCurve::Load("AnimCurves/PopupExpandSlideV");
  // `part` is a share of the screen's height: 1 puts the view a full height above its resting
  // place, 0 at rest.
  auto place = [view, height = static_cast<float>(WidgetManager::Instance().GetHeight())](float part) {
    view->SetLocalPosition({0, height * part, 0});
  };
  // Moves the view to its start at once, so that it does not flash at its resting place before the
  // tween's first step.
  place(curve.At(0) + 1);
  engine::Tweens::Value(view, 1, 0, 0.95f, place).Ease(curve);
  engine::Tweens::Value(desc->object, 0, 1, 1, [desc](float alpha) { desc->SetAlpha(alpha); })
      .Ease(engine::EaseType::easeInCirc)
      .Delay(0.8);
}

void TownWidget::HideTownAddedView() { viewTransform->At("view_for_add")->SetActive(false); }

void TownWidget::OnClickTownSetting() {
  if (!IsExpanded()) return;
  Hide();
  WidgetManager::Instance().Show(TownSelectWidget::kID);
}
