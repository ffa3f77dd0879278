#pragma once

#include "game/foundation/ManagerBase.h"

// The workers that players have hired. (The beginning of it.)
class MasterManager final : public ManagerBase<MasterManager> {
 public:
  // The player has chosen another quality.
  void ApplyQualitySetting();
  // Something has been moved in the town.
  void UpdateAllMastersWorkPos();
};
