#pragma once

#include "engine/math/Vector.h"
#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"

// The fish that swim in the open water. (The beginning of it.)
class WildFishManager final : public ManagerBase<WildFishManager> {
 public:
  // Those near the spot swim away.
  void Dismiss(const engine::Vector3& /*spot*/) { engine::Pending("WildFishManager.Dismiss"); }
};
