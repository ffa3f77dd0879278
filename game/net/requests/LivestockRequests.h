#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

// The work with livestock. (The beginning of it.)
namespace NetworkHelper {

// The wait ends at once, for crystals.
void SendLivestockProductFinishNow(std::int16_t animalNo, std::int32_t ranchNo, std::int32_t crystal,
                                   std::shared_ptr<LockableBase> lockable, GOAction<>::Pointer onUnderflowCrystal);

}  // namespace NetworkHelper
