#pragma once

#include "game/net/requests/Context.h"
#include "game/services/adverts/AdvertRewardCallback.h"

#include <cstdint>

// Requests about adverts and their rewards.
namespace NetworkHelper {

Context SendAdvertRewardCollect(std::int32_t advertRefID, AdvertRewardCallback resCallback = {});
Context SendAdvertAbandon(std::int32_t advertRefID);
// Asks for the reward that consoles the player if no advert could be shown.
Context SendAdvertFailRewardCollect(std::int32_t advertRefID);

}  // namespace NetworkHelper
