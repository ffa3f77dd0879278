#pragma once

#include "engine/platform/Log.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/objects/PhysicalObject.h"

// One of the public facilities. (The beginning of it.)
class FacilityController final : public OutdoorGridObjectController {
 public:
  // One that is far away gets its model late; this one needs it now.
  void EnsureModelLoaded() { engine::Pending("FacilityController.EnsureModelLoaded"); }

  engine::Ref<PhysicalObject> Object;
};
