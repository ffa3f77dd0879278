#pragma once

#include "game/core/ManagerBase.h"

class PhysicalObject;

// The buildings of the town that is shown. (The beginning of it.)
class BuildingManager final : public ManagerBase<BuildingManager> {
 public:
  // The house as it stands in the town; nothing when there is none.
  PhysicalObject* FindHouse() const;
};
