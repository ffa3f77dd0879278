#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"

// The fishing contests.
namespace NetworkHelper {

// Which other towns hold one.
Context SendPondFishingContestPaper();
Context SendPondFishingContestOpen();
Context SendPondFishingContestJoin();
// When it has closed. With a reward its screen opens.
Context SendPondFishingContestRewardInfo();
Context SendPondFishingContestRewardCollect();
// A token for joining, without the wait.
Context SendPondFishingTokenAdd(std::int32_t crystals);
// For the angler's grade; it flies in from that place of the screen.
Context SendPondFishingGradeReward(engine::Vector2 position);

// The server chooses the fish and its size. One of the two handlers runs.
Context SendPondFishingPlayBegin(Core::Action<std::int32_t, std::int32_t> fishingHandler, Core::Action<> cancelHandler);
Context SendPondFishingPlayEnd(std::int32_t fishRef, std::int32_t fishSize, std::int32_t seconds,
                               std::int32_t ticketRef);
Context SendPondFishingPlayMissed(std::int32_t fishRef, std::int32_t fishSize, std::int32_t seconds,
                                  std::int32_t ticketRef);

}  // namespace NetworkHelper
