/*
 * Fills a scrolling list with one row for each tier in the design table when the pop-up is set up.
 * ResetLayout sorts the tiers, makes a cell for each and leaves its contents to FameRewardSlot.
 * Closing hides the pop-up and returns to the town unless the ranking or the social screen is
 * active.
 */
#include "game/ui/screens/fame/FameRewardInfoWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/fame/FameInfoWidget.h"
#include "game/ui/screens/fame/FameRewardSlot.h"
#include "game/ui/screens/fame/FameRewards.h"
#include "game/ui/screens/people/SocialInfoWidget.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "game/ui/screens/ranking/RankingWidget.h"
#include "schema/design/Ranking.h"

#include <algorithm>
#include <vector>

static const engine::Declares<FameRewardInfoWidget, PopupBaseType1> declaredFameRewardInfoWidget(
    "FameRewardInfoWidget", [](auto& type) {
      type.Field("uiGrid", &FameRewardInfoWidget::uiGrid);
      type.Field("rewardSlot", &FameRewardInfoWidget::rewardSlot);
      type.Operation("OnClickFameInfo", &FameRewardInfoWidget::OnClickFameInfo);
      type.Operation("OnClickClose", &FameRewardInfoWidget::OnClickClose);
      type.Operation("OnNavigateBack", &FameRewardInfoWidget::OnClickClose);
    });

void FameRewardInfoWidget::Open() { WidgetManager::Instance().Show<FameRewardInfoWidget>(); }

void FameRewardInfoWidget::Start() { SetupViewTransform(object->At("Child")); }

void FameRewardInfoWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  ResetLayout();
}

void FameRewardInfoWidget::ResetLayout() {
  std::vector<std::shared_ptr<Kivra::Blueprint::Fame>> fameList;
  for (const auto& [id, tier] : Designs().Fame->Records()) fameList.push_back(tier);
  // The records are copied to a vector to be sorted by ID, so a higher ID must mean a higher tier.
  std::ranges::sort(fameList, std::ranges::greater(), [](const auto& tier) { return tier->ID(); });
  // Each row needs the scroll view around the grid, so that a drag that starts on a row can move
  // the list.
  auto* scrollView = uiGrid->GetComponentInParent<engine::ScrollView>(true);
  for (int place = 0; const auto& tier : fameList) {
    // Cells are named by their place, so the highest tier is "0".
    auto* row = QuestViews::AddCell(*uiGrid, *rewardSlot, std::to_string(place++))->GetComponent<FameRewardSlot>();
    row->UpdateView(*tier, scrollView);
  }
  // Laid out once, after the last cell has been added.
  uiGrid->Reposition();
}

void FameRewardInfoWidget::OnClickFameInfo() {
  if (IsExpanded()) WidgetManager::Instance().Show<FameInfoWidget>();
}

void FameRewardInfoWidget::OnClickClose() {
  if (!IsExpanded()) return;
  Hide();
  LeaveFameUnlessOver({RankingWidget::kID, SocialInfoWidget::kID});
}
