#pragma once

#include "game/foundation/SingletonComponent.h"

// Watches for how long the player's workers are still hired. (The beginning of it.)
class MasterHireDurationTimer final : public SingletonComponent<MasterHireDurationTimer> {
 public:
  // Begins again, with the workers as they are now.
  void CheckExpiredMasterAndSendRequest();
};
