#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"

#include <memory>

class DailyGiftController;
class FriendGiftData;

// The gifts from friends that lie in the town.
class DailyGiftManager final : public ManagerBase<DailyGiftManager> {
 public:
  DailyGiftManager();

  // Adds the gift to the town. It replaces a gift with the same number.
  std::shared_ptr<DailyGiftController> Spawn(const std::shared_ptr<FriendGiftData>& data);
  void Despawn(InstanceID id);
  void UnloadTown(bool switchTown) override;

  KVList<InstanceID, std::shared_ptr<DailyGiftController>> Ctrls;
};
