/*
 * Stores ranking and activity updates in DataManager and then tells the rest of the game.
 * UpdateActivity puts a new ActivityData object in place, and the two rank jobs write into
 * whichever object is there. They ask GuildCompetition first, so ranks for an activity that is
 * unknown or not for guilds are dropped without an event.
 */
#include "game/jobs/games/RankingJobs.h"

#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/ActivityData.h"
#include "game/data/social/RankingListData.h"
#include "game/jobs/Lists.h"
#include "schema/wire/Activity.h"
#include "schema/wire/Ranking.h"

namespace Jobs {
namespace {

// Returns the data of all activities if guilds compete in the activity `activityId`, else nullptr.
std::shared_ptr<ActivityData> GuildCompetition(std::int64_t activityId) {
  // Before the first activities are stored this is null, which callers treat like an activity
  // without guilds.
  auto activities = DataManager::Instance().ActivityData;
  bool isForGuilds = activities && activities->GetActivityType(activityId) == Kivra::ActivityType::Association;
  return isForGuilds ? activities : nullptr;
}

// The change mark is touched before the event goes out, so a listener that runs during SendEvent
// finds it already set.
void TellOfGuildRanks() {
  DataManager::Instance().GuildRanksChangedAt.Touch();
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::ALLIANCE_RANK_CHANGR);
}

}  // namespace

engine::Routine ApplyRankingChanges(Changes<Kivra::RankingChangeBase> changes) {
  for (const auto& change : changes) {
    // Changes of other kinds are skipped.
    if (const auto& reward = change->RankingChangeRewardCollectState())
      DataManager::Instance().Ranking->RewardCollected.Send(reward);
  }
  co_return;
}

engine::Routine UpdateActivity(std::vector<std::shared_ptr<Kivra::Activity>> activities) {
  // The new object is built from the activities alone; nothing is carried over here from the old
  // one.
  DataManager::Instance().ActivityData = std::make_shared<ActivityData>(activities);
  DataManager::Instance().ActivitiesChangedAt.Touch();
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::ALLIANCE_RANK_CHANGR);
  co_return;
}

engine::Routine SetActivityRank(std::int64_t activityId,
                                std::vector<std::shared_ptr<Kivra::AllianceActivityRank>> ranks,
                                engine::DateTime hiddenTime, engine::DateTime redisplayTime) {
  auto competition = GuildCompetition(activityId);
  if (!competition) co_return;
  // All three values are set before the event, so listeners never see new ranks with old times.
  competition->GuildRanks = std::move(ranks);
  competition->RanksHiddenAt = hiddenTime;
  competition->RanksRedisplayedAt = redisplayTime;
  TellOfGuildRanks();
}

engine::Routine SetHistoryActivityRank(std::int64_t activityId,
                                       std::vector<std::shared_ptr<Kivra::HistoryAllianceActivityRank>> ranks) {
  auto competition = GuildCompetition(activityId);
  if (!competition) co_return;
  competition->GuildRankHistory = std::move(ranks);
  TellOfGuildRanks();
}

}  // namespace Jobs
