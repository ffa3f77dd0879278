#pragma once

#include "game/foundation/ManagerBase.h"

// What the townsfolk notice around them. (The beginning of it.)
class PerceptionManager final : public ManagerBase<PerceptionManager>, public IUpdatable {
 public:
  void Update() override {}
};
