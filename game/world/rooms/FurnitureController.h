#pragma once

#include "engine/platform/Log.h"
#include "game/world/objects/GridObjectController.h"
#include "game/world/objects/PhysicalObject.h"

// One piece of furniture in a room. (The beginning of it.)
class FurnitureController final : public GridObjectController {
 public:
  // One that is far away gets its model late; this one needs it now.
  void EnsureModelLoaded() { engine::Pending("FurnitureController.EnsureModelLoaded"); }

  engine::Ref<PhysicalObject> Object;
};
