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

  // In place of one with its number.
  std::shared_ptr<TreasureBoxController> Spawn(const std::shared_ptr<TreasureBoxData>& data);
  // One of the map's places for them that the resident's level has opened; -1 when there is none.
  std::int32_t FindSlot() const;
  void Despawn(InstanceID id);
  void UnloadTown(bool switchTown) override;

  KVList<InstanceID, std::shared_ptr<TreasureBoxController>> Ctrls;
  std::int32_t currnetBoxID = 0;  // the design of the one that came last
};
