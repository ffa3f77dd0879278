#pragma once

#include "game/foundation/ManagerBase.h"

// The effects on the things that stand in the town. (The beginning of it.)
class PropFXManager final : public ManagerBase<PropFXManager>, public IUpdatable {
 public:
  void Update() override {}
};
