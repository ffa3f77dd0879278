/*
 * Shows the rewards of a ranking, one row for each range of places. Open stores the category, the
 * rewards and the player's rank in the screen, and OnSetupView reads them to write the description
 * and fill the grid. All three must therefore be set before OnSetupView runs. This class does not
 * touch the rows again afterwards.
 */
#include "game/ui/screens/ranking/results/RankingRewardWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/ranking/results/RankingRewardSlot.h"
#include "schema/design/Ranking.h"
#include "schema/wire/Ranking.h"

using engine::SceneObject;
using Kivra::Blueprint::RankingCategory;

static const engine::Declares<RankingRewardWidget, PopupBaseType1> declaredRankingRewardWidget(
    "RankingRewardWidget", [](auto& type) {
      type.Field("rewardSlot", &RankingRewardWidget::rewardSlot);
      type.Field("uiGrid", &RankingRewardWidget::uiGrid);
      type.Field("description", &RankingRewardWidget::description);
      type.Operation("OnClickClose", &RankingRewardWidget::OnClickClose);
      type.Operation("OnNavigateBack", &RankingRewardWidget::OnClickClose);
    });

// Returns the key of a text, which OnSetupView then looks up. A category needs its own case here
// to get a description.
static const char* DescriptionOf(RankingCategory category) {
  switch (category) {
    case RankingCategory::TownVisitor:
      return "Ranking_Reward_Visitor_Desc";
    case RankingCategory::RaftPoint:
      return "Ranking_Reward_Raft_Desc";
    case RankingCategory::PondFishing:
      return "Ranking_Reward_PondFish_Desc";
    case RankingCategory::Encasement:
      return "Ranking_Reward_List_01";
    case RankingCategory::Boom:
      return "Ranking_Reward_List_02";
    default:
      return "";
  }
}

void RankingRewardWidget::Open(RankingCategory category, const Rewards& rewards, std::int32_t myRank) {
  WidgetManager::Instance().Show<RankingRewardWidget>([&](RankingRewardWidget* screen) {
    screen->category_ = category;
    // Copies the list but not the rewards in it, which stay shared with the caller and live at
    // least as long as the screen holds them.
    screen->currentRewards_ = rewards;
    screen->myRank_ = myRank;
  });
}

void RankingRewardWidget::Start() { SetupViewTransform(object->At("Child")); }

void RankingRewardWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  description->text = StringUtil::GetUIString(DescriptionOf(category_));
  // Rows are only added here, so the grid is expected to have none yet. Each is named after its
  // place in the list, from "0".
  for (int place = 0; const auto& reward : currentRewards_) {
    SceneObject* row = SceneObject::Instantiate(rewardSlot->Root(), uiGrid->object);
    row->SetName(std::to_string(place++));
    row->GetComponent<RankingRewardSlot>()->UpdateView(*reward, myRank_);
  }
  uiGrid->Reposition();
}
