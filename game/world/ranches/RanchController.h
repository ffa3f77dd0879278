#pragma once

#include "engine/scene/Ref.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/objects/PhysicalObject.h"

#include <memory>

class RanchData;

// Brings a ranch into the town. (The beginning of it.)
class RanchController final : public OutdoorGridObjectController {
 public:
  std::shared_ptr<RanchData> Data;
  engine::Ref<PhysicalObject> Object;  // while it is loaded
};
