#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"

#include <cstdint>
#include <memory>

class AnimalData;

// The wild animals that visit the town. (The beginning of it.)
class AnimalManager final : public ManagerBase<AnimalManager> {
 public:
  void LoadSlots() { engine::Pending("AnimalManager.LoadSlots"); }
  // A place where nothing is yet, or -1.
  std::int32_t PopEmptySlot() {
    engine::Pending("AnimalManager.PopEmptySlot");
    return -1;
  }
  // Shows it, at once or when its time has come.
  void Add(const std::shared_ptr<AnimalData>&) { engine::Pending("AnimalManager.Add"); }
};
