#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"

#include <memory>

class CreatureController;

// Small creatures that only bring the town to life. The code that creates a creature also controls and destroys it.
class CreatureManager final : public ManagerBase<CreatureManager> {
 public:
  // Returns a new creature, which has no model yet.
  std::shared_ptr<CreatureController> New();
  std::int64_t GenerateID() { return ++creatureID; }
  void Destroy(const InstanceID& id);
  void UnloadTown(bool switchTown) override;
  // Does nothing, because creatures look the same at every quality.
  void ApplyQualitySetting() {}

  KVList<InstanceID, std::shared_ptr<CreatureController>> Ctrls;

 private:
  std::int64_t creatureID = 0;
};
