#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

// The work on trees. (The beginning of it.)
namespace NetworkHelper {

// The wait ends at once, for crystals.
void SendTreeFruitBearNow(std::int32_t treeNo, std::int32_t crystal, std::shared_ptr<LockableBase> lockable,
                          GOAction<>::Pointer onUnderflowCrystal);

}  // namespace NetworkHelper
