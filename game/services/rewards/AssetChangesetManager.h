#pragma once

#include "game/foundation/ManagerBase.h"

#include <cstdint>

// Shows the player what comes in and goes out, one thing after the other. (The beginning of it.)
class AssetChangesetManager final : public ManagerBase<AssetChangesetManager>, public IUpdatable {
 public:
  void Update() override {}
  // Shows at once what is still waiting.
  void Flush();
  // The effect of that number is no longer waited for.
  void UnassignFX(std::int64_t fxID);
};
