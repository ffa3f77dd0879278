#pragma once

#include "game/foundation/grid/InstanceID.h"

#include <memory>
#include <string>

namespace Reactive {
class TargetBase;
}

// Where somebody is to appear: in the open, or in a room.
class AgentLocation {
 public:
  std::string ToString() const;

  bool indoor = false;
  InstanceID interiorID, buildingID;
  std::shared_ptr<Reactive::TargetBase> targetPos;
  float targetAngle = 0;
  bool immediatePartsLoading = false;  // not in the background
};
