#pragma once

#include "game/foundation/Action.h"
#include "game/net/requests/Context.h"

// The wheel of fortune. (The beginning of it.)
namespace NetworkHelper {

// The callback runs unless the wheel is under maintenance.
Context SendRouletteStatusCheckReq(Core::Action<> callback);

}  // namespace NetworkHelper
