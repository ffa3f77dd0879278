#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"

// Requests about fishing contests.
namespace NetworkHelper {

// Fetches which other towns hold a contest.
Context SendPondFishingContestPaper();
Context SendPondFishingContestOpen();
Context SendPondFishingContestJoin();
// Called after the contest has closed. Offers the player the reward, if there is one.
Context SendPondFishingContestRewardInfo();
Context SendPondFishingContestRewardCollect();
// Buys a token for joining a contest, so that the player need not wait for it.
Context SendPondFishingTokenAdd(std::int32_t crystals);
// Collects the reward for the angler's grade, which flies in from `position` on the screen.
Context SendPondFishingGradeReward(engine::Vector2 position);

// Calls `fishingHandler` with the fish and its size, which the server has chosen, or else `cancelHandler`.
Context SendPondFishingPlayBegin(Core::Action<std::int32_t, std::int32_t> fishingHandler, Core::Action<> cancelHandler);
Context SendPondFishingPlayEnd(std::int32_t fishRef, std::int32_t fishSize, std::int32_t seconds,
                               std::int32_t ticketRef);
Context SendPondFishingPlayMissed(std::int32_t fishRef, std::int32_t fishSize, std::int32_t seconds,
                                  std::int32_t ticketRef);

}  // namespace NetworkHelper
