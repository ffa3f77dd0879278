#pragma once

#include "game/world/objects/ObjectController.h"

#include <memory>

class LivestockData;

// Brings an animal of a ranch into the town. (The beginning of it.)
class LivestockController final : public ObjectController {
 public:
  std::shared_ptr<LivestockData> Data;
};
