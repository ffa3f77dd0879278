#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"

#include <memory>

class LivestockData;

// The animals of the ranches. (The beginning of it.)
class LivestockManager final : public ManagerBase<LivestockManager> {
 public:
  // The player has chosen another quality.
  void ApplyQualitySetting();
  void Spawn(const std::shared_ptr<LivestockData>&) { engine::Pending("LivestockManager.Spawn"); }
};
