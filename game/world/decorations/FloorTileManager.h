#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"

#include <memory>

class OutdoorGridObjectController;
class ArtifactData;

// The tiles that players have laid on the ground. (The beginning of it.)
class FloorTileManager final : public ManagerBase<FloorTileManager> {
 public:
  std::shared_ptr<OutdoorGridObjectController> Spawn(const std::shared_ptr<ArtifactData>&) {
    engine::Pending("FloorTileManager.Spawn");
    return nullptr;
  }
  // Lets the ground under all tiles know what lies there.
  void ChangeAllFloorGrid() { engine::Pending("FloorTileManager.ChangeAllFloorGrid"); }
};
