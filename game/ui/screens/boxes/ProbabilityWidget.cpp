/*
 * Lists rewards with their chances, for treasure boxes and for prayers at a statue. Each subclass
 * turns its own source, a design table or a list that it is given, into cells, and ShowRewards
 * fills the grid of the common template with them. ProbabilitySlot draws a cell and remembers its
 * item for the tooltip. ShowRewards needs the viewTransform that Start sets up, and
 * treasureBoxType has to be set before OnSetupView, which reads it.
 */
#include "game/ui/screens/boxes/ProbabilityWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/items/TItemTooltip.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "game/ui/screens/placing/TooltipFurnitureItem.h"
#include "schema/design/RandomBox.h"
#include "schema/wire/ActivityBuilding.h"

#include <algorithm>

// UpdateData attaches these operations to the trigger by name, so the strings there have to match
// these.
static const engine::Declares<ProbabilitySlot> declaredProbabilitySlot("ProbabilitySlot", [](auto& type) {
  type.Operation("ExplainHonour", &ProbabilitySlot::ExplainHonour);
  type.Operation("ExplainFurniture", &ProbabilitySlot::ExplainFurniture);
});
static const engine::Declares<ProbabilityWidget, PopupBaseType1> declaredProbabilityWidget(
    "ProbabilityWidget", [](auto& type) {
      type.Operation("OnClickClose", &ProbabilityWidget::OnClickClose);
      type.Operation("OnNavigateBack", &ProbabilityWidget::OnClickClose);
    });
static const engine::Declares<TreasureProbabilityWidget, ProbabilityWidget> declaredTreasureProbabilityWidget(
    "TreasureProbabilityWidget");
static const engine::Declares<WorShipStatueProbaWidget, ProbabilityWidget> declaredWorShipStatueProbaWidget(
    "WorShipStatueProbaWidget");

// A cell of another type leaves the row as it was.
void ProbabilitySlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  auto data = std::dynamic_pointer_cast<ProbabilityCellData>(cellData);
  if (!data) return;
  const TItem& reward = data->Reward;
  object->At<engine::TextureWidget>("bg/icon")->texture = reward.FindPicture();
  object->At<TItemTooltip>("bg")->SetItem(reward.type, reward.itemRef);
  itemRef_ = reward.itemRef;
  bool isFurniture = reward.type == TItemType::Furniture;
  if (isFurniture || reward.type == TItemType::HonorFrome) {
    auto* trigger = object->At<engine::EventTrigger>("bg");
    // Begins with an empty event, because the same row can be filled again and Add would otherwise
    // leave the earlier handler in place beside the new one.
    trigger->onPress = engine::Event();
    trigger->onPress.Add(this, isFurniture ? "ExplainFurniture" : "ExplainHonour");
  }
  // The number is hidden for 0 and 1. The treasure boxes pass 0, so their rows show no number.
  object->At("bg/num")->SetActive(reward.count > 1);
  object->At<engine::Label>("bg/num")->text = std::to_string(reward.count);

  // A limit of 5 locks the row at level 4 and opens it at level 5. A locked row shows "-",
  // whatever percentage its cell holds. The statue's cells keep the default limit of 0.
  bool isLocked = Me().Level < data->LevLimit;
  object->At<engine::Label>("ratio")->text = isLocked ? "-" : ToNumberString(data->Percent, "0.##") + "%";
  object->At("bg/lock")->SetActive(isLocked);
  object->At<engine::Label>("bg/lock/level")->text = StringUtil::GetLevel(data->LevLimit);
}

void ProbabilitySlot::ExplainHonour() {
  constexpr float kSeconds = 2;
  auto* tooltip = WidgetManager::Instance().Show<TooltipMessage>();
  if (tooltip) tooltip->UpdateViewByText(StringUtil::GetUIString("Honor"), object->At("bg"), kSeconds);
}

// Uses the item remembered by UpdateData, since the press comes later and brings no cell with it.
void ProbabilitySlot::ExplainFurniture() {
  auto* tooltip = WidgetManager::Instance().Show<TooltipFurnitureItem>();
  if (!tooltip) return;
  tooltip->UpdateView(itemRef_, object);
  tooltip->SetPos(object);
}

void ProbabilityWidget::Start() { SetupViewTransform(object->At("DRT")); }

void ProbabilityWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void ProbabilityWidget::ShowRewards(const Rewards& rewards) const {
  viewTransform->At<UIReuseGrid>("panel/View/Rows")->Fill(rewards);
}

// A click counts only while the screen is fully open.
void ProbabilityWidget::OnClickClose() {
  if (IsExpanded()) Hide();
}

// The first loop collects the box's rewards but sums only the ratios that the player's level
// allows. With ratios 30, 50 and 20, the last one locked, the sum is 80 and the open rewards get
// 37.5% and 62.5%. The locked one gets 25% in its cell, but its row shows "-".
void TreasureProbabilityWidget::OnSetupView() {
  ProbabilityWidget::OnSetupView();
  std::vector<std::shared_ptr<Kivra::Blueprint::TreasureBoxReward>> contents;
  std::int64_t sum = 0;
  for (const auto& [id, reward] : Designs().TreasureBoxReward->Records()) {
    if (reward->BoxType() != treasureBoxType) continue;
    contents.push_back(reward);
    if (reward->LevLimit() <= Me().Level) sum += reward->Ratio();
  }
  // Rewards with equal sort keys stay in the table's order.
  std::ranges::stable_sort(contents, {}, [](const auto& reward) { return reward->SortKey(); });
  Rewards rewards;
  for (const auto& reward : contents) {
    // The sum is 0 if, for example, the player's level is too low for every reward in the box. The
    // check avoids a division by zero.
    float percent = sum == 0 ? 0 : static_cast<float>(reward->Ratio()) * 100 / static_cast<float>(sum);
    rewards.push_back(std::make_shared<ProbabilityCellData>(TItem::Of(reward->RewardType(), reward->RewardID(), 0),
                                                            percent, reward->LevLimit()));
  }
  ShowRewards(rewards);
}

// Before the set-up the list is only stored, and OnSetupView shows it later. Afterwards it is
// shown at once.
void WorShipStatueProbaWidget::RefreshList(WorshipRewards list) {
  rewards = std::move(list);
  if (viewInitialized) ShowList();
}

void WorShipStatueProbaWidget::OnSetupView() {
  ProbabilityWidget::OnSetupView();
  ShowList();
}

// Weights are hundredths of a percent: 1250 gives 12.5%. Unlike the ratios of the treasure boxes
// they are not divided by their sum, so the chances add up to 100% only if the weights add up to
// 10000.
void WorShipStatueProbaWidget::ShowList() const {
  constexpr float kWeightOfAPercent = 100;
  Rewards cells;
  for (const auto& reward : rewards) {
    // A reward of the type Icon is listed without a picture.
    TItem item = reward->RewardType() == Kivra::RewardType::Icon
                     ? TItem{.count = reward->Count()}
                     : TItem::Of(reward->RewardType(), reward->ItemRef(), reward->Count());
    cells.push_back(
        std::make_shared<ProbabilityCellData>(item, static_cast<float>(reward->Weight()) / kWeightOfAPercent));
  }
  ShowRewards(cells);
}
