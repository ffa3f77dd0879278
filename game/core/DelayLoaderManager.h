#pragma once

#include "game/core/ManagerBase.h"

// Loads what can wait, a little in each frame. (The beginning of it.)
class DelayLoaderManager final : public ManagerBase<DelayLoaderManager>, public IUpdatable {
 public:
  void Update() override {}
  void Activate();
};
