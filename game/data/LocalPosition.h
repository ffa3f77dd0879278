#pragma once

#include "game/data/InstanceID.h"

// Where somebody stands, in a room or outdoors. (The facing direction comes with the design tables.)
struct LocalPosition {
  std::int32_t TownRefID = 0;
  InstanceID interiorID;
  float x = 0, y = 0, height = 0, angle = 0;
};
