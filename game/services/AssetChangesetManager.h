#pragma once

#include "game/core/ManagerBase.h"

// Shows the player what comes in and goes out, one thing after the other. (The beginning of it.)
class AssetChangesetManager final : public ManagerBase<AssetChangesetManager>, public IUpdatable {
 public:
  void Update() override {}
  // Shows at once what is still waiting.
  void Flush();
};
