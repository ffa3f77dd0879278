#pragma once

#include "engine/platform/Log.h"
#include "game/world/objects/ObjectController.h"
#include "game/world/objects/PhysicalObject.h"

#include <memory>

class LivestockData;

// Brings an animal of a ranch into the town. (The beginning of it.)
class LivestockController final : public ObjectController {
 public:
  void Feed() { engine::Pending("LivestockController.Feed"); }

  std::shared_ptr<LivestockData> Data;
  engine::Ref<PhysicalObject> Object;  // while it is loaded
};
