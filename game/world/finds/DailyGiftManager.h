#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"

#include <memory>

class FriendGiftData;

// The gifts from friends that lie in the town. (The beginning of it.)
class DailyGiftManager final : public ManagerBase<DailyGiftManager> {
 public:
  void Spawn(const std::shared_ptr<FriendGiftData>&) { engine::Pending("DailyGiftManager.Spawn"); }
};
