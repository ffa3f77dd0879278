#pragma once

#include "game/net/requests/Context.h"

#include <cstdint>

// The player's hired workers. (The beginning of it.)
namespace NetworkHelper {

// Adds a food to those that the workers take from the barn by themselves, or takes it off.
Context SendMasterSetAutoFoodReq(std::int32_t stuffID, bool add);

}  // namespace NetworkHelper
