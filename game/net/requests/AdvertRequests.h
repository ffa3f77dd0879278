#pragma once

#include "game/net/requests/Context.h"
#include "game/services/adverts/AdvertRewardCallback.h"

#include <cstdint>

// What adverts bring.
namespace NetworkHelper {

Context SendAdvertRewardCollect(std::int32_t advertRefID, AdvertRewardCallback resCallback = {});
Context SendAdvertAbandon(std::int32_t advertRefID);
// The consolation when there was nothing to watch.
Context SendAdvertFailRewardCollect(std::int32_t advertRefID);

}  // namespace NetworkHelper
