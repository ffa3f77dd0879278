#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"

#include <memory>

class FurnitureController;

// The furniture of the room that the player is in. (The beginning of it.)
class FurnitureManager final : public ManagerBase<FurnitureManager> {
 public:
  KVList<InstanceID, std::shared_ptr<FurnitureController>> Ctrls;
};
