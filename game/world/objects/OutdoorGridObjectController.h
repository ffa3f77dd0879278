#pragma once

#include "engine/platform/Log.h"
#include "game/world/objects/PlacementData.h"

// Brings something into the town that stands on its ground. (The beginning of it.)
class OutdoorGridObjectController {
 public:
  virtual ~OutdoorGridObjectController() = default;
  // Shows it, when the player is outdoors.
  void Spawn() { engine::Pending("OutdoorGridObjectController.Spawn"); }

  PlacementData Placement;
};
