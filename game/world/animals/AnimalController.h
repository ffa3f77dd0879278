#pragma once

#include "engine/platform/Log.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/objects/PhysicalObject.h"

#include <memory>

class AnimalData;

// Brings a wild animal into the town. (The beginning of it.)
class AnimalController final : public OutdoorGridObjectController {
 public:
  std::shared_ptr<AnimalData> Data;
  engine::Ref<PhysicalObject> Object;  // while it is loaded
};
