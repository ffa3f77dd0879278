#pragma once

#include "game/core/ManagerBase.h"

// Turns touches and keys into what the player does in the town. (The beginning of it.)
class InputManager final : public ManagerBase<InputManager>, public IUpdatable {
 public:
  void Update() override {}
};
