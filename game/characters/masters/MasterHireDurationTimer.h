#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/SingletonComponent.h"

#include <optional>

// Watches for how long the player's workers are still hired, and has the server take back those whose time is over.
class MasterHireDurationTimer final : public SingletonComponent<MasterHireDurationTimer> {
 public:
  // Begins again, with the workers as they are now.
  void CheckExpiredMasterAndSendRequest();

 private:
  engine::Routine Watch();

  std::optional<double> askedAt_;  // in game time
};
