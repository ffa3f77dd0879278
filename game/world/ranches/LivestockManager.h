#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"

#include <memory>

class LivestockController;
class LivestockData;

// The animals of the ranches. (The beginning of it.)
class LivestockManager final : public ManagerBase<LivestockManager> {
 public:
  // The player has chosen another quality.
  void ApplyQualitySetting();
  std::shared_ptr<LivestockController> Find(std::int64_t /*ranchNo*/, std::int32_t /*animalNo*/) const {
    engine::Pending("LivestockManager.Find");
    return nullptr;
  }
  void Spawn(const std::shared_ptr<LivestockData>&) { engine::Pending("LivestockManager.Spawn"); }
};
