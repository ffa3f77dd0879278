#pragma once

#include "engine/platform/DateTime.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

// Rankings, and the activities in which guilds compete.
namespace Jobs {

engine::Routine ApplyRankingChanges(Changes<Kivra::RankingChangeBase> changes);
engine::Routine ApplyFameRankingRanker(std::int64_t avatarID, std::shared_ptr<Kivra::FameRankingRanker> ranker,
                                       std::int32_t rank);
engine::Routine ApplyRankingRanker(std::int64_t avatarID, std::shared_ptr<Kivra::RankingRanker> ranker,
                                   std::int32_t rank);
engine::Routine ApplyRankingResultList(std::vector<std::shared_ptr<Kivra::RankingResultRecord>> results);
engine::Routine UpdateActivity(std::vector<std::shared_ptr<Kivra::Activity>> activities);
engine::Routine SetActivityRank(std::int64_t activityId, std::vector<std::shared_ptr<Kivra::AllianceActivityRank>>,
                                engine::DateTime /*hiddenTime*/, engine::DateTime /*redisplayTime*/);
engine::Routine SetHistoryActivityRank(std::int64_t activityId,
                                       std::vector<std::shared_ptr<Kivra::HistoryAllianceActivityRank>>);

}  // namespace Jobs
