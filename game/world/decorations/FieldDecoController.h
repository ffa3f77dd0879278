#pragma once

#include "engine/platform/Log.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/objects/PhysicalObject.h"

// One decoration in the open. (The beginning of it.)
class FieldDecoController final : public OutdoorGridObjectController {
 public:
  // One that is far away gets its model late; this one needs it now.
  void EnsureModelLoaded() { engine::Pending("FieldDecoController.EnsureModelLoaded"); }

  engine::Ref<PhysicalObject> Object;
};
