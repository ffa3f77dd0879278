#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"

#include <memory>

class TreasureBoxController;
class TreasureBoxData;

// The treasure boxes that are hidden in the town.
class TreasureBoxManager final : public ManagerBase<TreasureBoxManager> {
 public:
  TreasureBoxManager();

  // Adds the box to the town. It replaces a box with the same number.
  std::shared_ptr<TreasureBoxController> Spawn(const std::shared_ptr<TreasureBoxData>& data);
  // Returns a random slot for treasure boxes that is open at the level of the town's owner, or -1 if there is none.
  std::int32_t FindSlot() const;
  void Despawn(InstanceID id);
  void UnloadTown(bool switchTown) override;

  KVList<InstanceID, std::shared_ptr<TreasureBoxController>> Ctrls;
  std::int32_t currnetBoxID = 0;  // the design of the newest box; 0 when that box is gone
};
