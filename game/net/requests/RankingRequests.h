#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

// Requests about rankings, the hall of fame, and the activities in which guilds compete.
namespace NetworkHelper {

Context SendRankingRecord(Kivra::Blueprint::RankingPeriod period, Kivra::Blueprint::RankingCategory category,
                          GOAction<>::Pointer nextFun);
Context SendRankingRanker(std::int64_t avatarId, GOAction<std::shared_ptr<Kivra::RankingRanker>>::Pointer ackHandler);
// Does not call `ackHandler` if the answer lists no results of rankings.
Context SendRankingResultRecord(GOAction<std::vector<std::shared_ptr<Kivra::RankingResultRecord>>>::Pointer ackHandler);
Context SendRankingRewardCollect(Kivra::Blueprint::RankingCategory category, std::int64_t turnId, engine::Vector2 pos);
Context SendFameRankingRecord(GOAction<>::Pointer nextFun);
Context SendFameRankingRanker(std::int64_t avatarId,
                              GOAction<std::shared_ptr<Kivra::FameRankingRanker>>::Pointer ackHandler);
Context SendFameHallRecord(std::int32_t hallNo, GOAction<>::Pointer nextFun);
// These two call `nextFun` also after a failure.
Context SendFameHallComment(std::int64_t turnID, std::int32_t hallNo, std::string comment, GOAction<>::Pointer nextFun);
Context SendFameHallRefreshComment(std::int64_t turnID, std::int32_t hallNo, GOAction<>::Pointer nextFun);
Context SeedActivityRank(std::int64_t activityId, std::int64_t seasonId, std::int64_t roundId);
Context SeedHistoryActivityRank(std::int64_t activityId, std::int64_t seasonId);
Context SeedActivityData();

}  // namespace NetworkHelper
