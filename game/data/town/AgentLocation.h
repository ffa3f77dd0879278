#pragma once

#include "game/foundation/grid/InstanceID.h"

#include <memory>
#include <string>

namespace Reactive {
class TargetBase;
}

// The place where a character appears, outdoors or in a room.
class AgentLocation {
 public:
  std::string ToString() const;

  bool indoor = false;
  InstanceID interiorID, buildingID;
  std::shared_ptr<Reactive::TargetBase> targetPos;
  float targetAngle = 0;
  bool immediatePartsLoading = false;  // the character's parts are not loaded in the background
};
