#pragma once

#include "game/foundation/Action.h"

// The beauty shop of a town. (The beginning of it.)
namespace NetworkHelper {

// The handler runs after every result.
void SendBeautyShopComplete(Core::Action<> ackHandler);

}  // namespace NetworkHelper
