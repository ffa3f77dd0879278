#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"

// The fishing contests. (The beginning of it.)
namespace NetworkHelper {

void SendPondFishingContestRewardInfo();
// The server chooses the fish and its size. One of the two handlers runs.
void SendPondFishingPlayBegin(Core::Action<std::int32_t, std::int32_t> fishingHandler, Core::Action<> cancelHandler);
void SendPondFishingPlayEnd(std::int32_t fishRef, std::int32_t fishSize, std::int32_t seconds, std::int32_t ticketRef);
void SendPondFishingPlayMissed(std::int32_t fishRef, std::int32_t fishSize, std::int32_t seconds,
                               std::int32_t ticketRef);

}  // namespace NetworkHelper
