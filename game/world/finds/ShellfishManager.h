#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"

#include <cstdint>
#include <memory>

class ShellfishData;

// The shellfish on the beach of the town that is shown. (The beginning of it.)
class ShellfishManager final : public ManagerBase<ShellfishManager> {
 public:
  void LoadSlots() { engine::Pending("ShellfishManager.LoadSlots"); }
  // A place where nothing is yet, or -1.
  std::int32_t PopEmptySlot() {
    engine::Pending("ShellfishManager.PopEmptySlot");
    return -1;
  }
  // Shows it, at once or when its time has come.
  void Add(const std::shared_ptr<ShellfishData>&) { engine::Pending("ShellfishManager.Add"); }
};
