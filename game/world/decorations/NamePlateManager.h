#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

class NamePlateController;
class NamePlateData;

// The name plates of the town that is shown. A plate that the player is placing has number 0.
class NamePlateManager final : public ManagerBase<NamePlateManager> {
 public:
  NamePlateManager();

  // Adds the plate to the town at once. Returns nullptr if the tables lack its design.
  std::shared_ptr<NamePlateController> Spawn(const std::shared_ptr<NamePlateData>& data);
  void Despawn(std::int64_t plateNo);
  void UnloadTown(bool switchTown) override;

  KVList<std::int64_t, std::shared_ptr<NamePlateController>> Ctrls;
};
