#pragma once

#include "game/net/requests/Context.h"

// The fishing contests. (The beginning of it.)
namespace NetworkHelper {

void SendPondFishingContestRewardInfo();

}  // namespace NetworkHelper
