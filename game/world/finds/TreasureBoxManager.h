#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"

#include <memory>

class TreasureBoxController;
class TreasureBoxData;

// The treasure boxes that are hidden in the town. (The beginning of it.)
class TreasureBoxManager final : public ManagerBase<TreasureBoxManager> {
 public:
  void Spawn(const std::shared_ptr<TreasureBoxData>&) { engine::Pending("TreasureBoxManager.Spawn"); }

  KVList<InstanceID, std::shared_ptr<TreasureBoxController>> Ctrls;
};
