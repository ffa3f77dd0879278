#pragma once

#include "engine/scene/Ref.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/objects/PhysicalObject.h"

#include <memory>

class FactoryData;

// Brings a factory into the town. (The beginning of it.)
class FactoryController final : public OutdoorGridObjectController {
 public:
  std::shared_ptr<FactoryData> Data;
  engine::Ref<PhysicalObject> Object;  // while it is loaded
};
