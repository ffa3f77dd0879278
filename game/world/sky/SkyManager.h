#pragma once

#include "game/foundation/ManagerBase.h"

// The town's sky: the time of day, the clouds and the weather. (The beginning of it.)
class SkyManager final : public ManagerBase<SkyManager>, public IUpdatable {
 public:
  void Update() override {}
  // Looks at the time and the weather again, at once.
  void UpdateSky();
  bool IsNight() const;
  void OnApplicationFocus(bool focus);
  void OnApplicationPause(bool pause);
};
