#pragma once

#include "game/world/objects/PhysicalObject.h"

// A building as it stands in the town. (The beginning of it.)
class BuildingObject : public PhysicalObject {
 public:
  // A building far away gets its model late; this one needs it now.
  void EnsureModelLoaded();
};
