#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"

#include <cstdint>

// The orders that have to be filled before their time is up. (The beginning of it.)
namespace NetworkHelper {

// Asks for another one. The handler runs before it is written down that it has come.
Context SendTimeOrderAdd(Core::Action<> beforeAddLogHandler = {});
Context SendWillowOrderDrop(std::int32_t willowOrderRef);

}  // namespace NetworkHelper
