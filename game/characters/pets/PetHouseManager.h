#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"

#include <memory>

class PetHouseData;

// The houses of the pets. (The beginning of it.)
class PetHouseManager final : public ManagerBase<PetHouseManager> {
 public:
  void Spawn(const std::shared_ptr<PetHouseData>&) { engine::Pending("PetHouseManager.Spawn"); }
};
