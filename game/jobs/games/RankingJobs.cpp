#include "game/jobs/games/RankingJobs.h"

#include "engine/platform/Log.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/ActivityData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/Lists.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/ranking/RankingResultWidget.h"
#include "game/ui/screens/ranking/RankingWidget.h"
#include "schema/wire/Activity.h"
#include "schema/wire/Ranking.h"

namespace Jobs {
namespace {

void TellOfGuildRanks(std::int64_t activityId) {
  auto activities = DataManager::Instance().ActivityData;
  if (!activities || activities->GetActivityType(activityId) != Kivra::ActivityType::Association) return;
  if (WidgetManager::Instance().Find("Activity/ActivityWidget"))
    engine::Pending("ActivityWidget.SetCurrRankData, SetHistoryRankData");
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::ALLIANCE_RANK_CHANGR);
}

}  // namespace

engine::Routine ApplyRankingChanges(Changes<Kivra::RankingChangeBase> changes) {
  WidgetManager& widgets = WidgetManager::Instance();
  for (const auto& change : changes) {
    const auto& reward = change->RankingChangeRewardCollectState();
    if (!reward) continue;
    if (auto* ranking = widgets.Get<RankingWidget>())
      ranking->SetRankingResultState(reward->TurnId(), reward->Category(), reward->RewardCollectState());
    if (auto* result = widgets.Get<RankingResultWidget>())
      result->SetRankingResultState(reward->TurnId(), reward->Category(), reward->RewardCollectState());
  }
  co_return;
}

engine::Routine ApplyFameRankingRanker(std::int64_t avatarID, std::shared_ptr<Kivra::FameRankingRanker> ranker,
                                       std::int32_t rank) {
  if (auto* ranking = WidgetManager::Instance().Get<RankingWidget>())
    ranking->SetFameRankerInfo(avatarID, ranker, rank);
  co_return;
}

engine::Routine ApplyRankingRanker(std::int64_t avatarID, std::shared_ptr<Kivra::RankingRanker> ranker,
                                   std::int32_t rank) {
  if (auto* ranking = WidgetManager::Instance().Get<RankingWidget>()) ranking->SetRankerInfo(avatarID, ranker, rank);
  co_return;
}

engine::Routine ApplyRankingResultList(std::vector<std::shared_ptr<Kivra::RankingResultRecord>> results) {
  if (auto* ranking = WidgetManager::Instance().Get<RankingWidget>()) ranking->SetRankingResultRecord(results);
  co_return;
}

engine::Routine UpdateActivity(std::vector<std::shared_ptr<Kivra::Activity>> activities) {
  DataManager::Instance().ActivityData = std::make_shared<ActivityData>(activities);
  if (WidgetManager::Instance().Find("Activity/ActivityWidget"))
    engine::Pending("ActivityWidget.RequestRank, WillStart, SetCountdown, SetActivityList");
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::ALLIANCE_RANK_CHANGR);
  co_return;
}

engine::Routine SetActivityRank(std::int64_t activityId, std::vector<std::shared_ptr<Kivra::AllianceActivityRank>>,
                                engine::DateTime /*hiddenTime*/, engine::DateTime /*redisplayTime*/) {
  TellOfGuildRanks(activityId);
  co_return;
}

engine::Routine SetHistoryActivityRank(std::int64_t activityId,
                                       std::vector<std::shared_ptr<Kivra::HistoryAllianceActivityRank>>) {
  TellOfGuildRanks(activityId);
  co_return;
}

}  // namespace Jobs
