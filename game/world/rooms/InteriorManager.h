#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"

#include <memory>

class InteriorData;

// The room that the player is in. (The beginning of it.)
class InteriorManager final : public ManagerBase<InteriorManager> {
 public:
  void Spawn(const std::shared_ptr<InteriorData>&) { engine::Pending("InteriorManager.Spawn"); }
};
