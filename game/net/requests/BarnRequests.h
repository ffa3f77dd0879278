#pragma once

#include "game/net/requests/Context.h"

#include <cstdint>

// Requests about the player's barn.
namespace NetworkHelper {

// Fetches the present contents of the barn.
Context SendBarnItemGet();
// Asks how many pieces of an item go bad, and when. The item's tooltip shows the answer.
Context SendBarnItemDetailGet(std::int32_t barnItemRef);

}  // namespace NetworkHelper
