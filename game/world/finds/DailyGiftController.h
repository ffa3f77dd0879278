#pragma once

#include "engine/platform/Log.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "game/world/objects/PhysicalObject.h"

#include <memory>

class FriendGiftData;

// Brings a friend's gift into the town. (The beginning of it.)
class DailyGiftController final : public OutdoorGridObjectController {
 public:
  std::shared_ptr<FriendGiftData> Data;
  engine::Ref<PhysicalObject> Object;  // while it is loaded
};
