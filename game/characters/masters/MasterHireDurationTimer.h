#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/SingletonComponent.h"

#include <optional>

// Watches how long the player's workers are still hired, and asks the server to take back those whose time is over.
class MasterHireDurationTimer final : public SingletonComponent<MasterHireDurationTimer> {
 public:
  // Call this after the workers have changed.
  void CheckExpiredMasterAndSendRequest();

 private:
  engine::Routine Watch();

  std::optional<double> askedAt_;  // when the server was asked last, in game time
};
