#pragma once

#include "game/net/requests/Context.h"

#include <cstdint>

// The player's barn.
namespace NetworkHelper {

// Asks for the barn as it is now.
Context SendBarnItemGet();
// Asks when how many pieces of an item go bad. The tooltip that explains the item shows the answer.
Context SendBarnItemDetailGet(std::int32_t barnItemRef);

}  // namespace NetworkHelper
