#pragma once

#include "engine/scene/Ref.h"
#include "game/world/objects/PhysicalObject.h"

#include <memory>

class SiteData;

// Brings a building site into the town. (The beginning of it.)
class SiteController {
 public:
  std::shared_ptr<SiteData> Data;
  engine::Ref<PhysicalObject> Object;  // while it is loaded
};
