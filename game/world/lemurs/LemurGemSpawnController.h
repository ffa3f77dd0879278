#pragma once

#include "game/core/timers/TimerManager.h"
#include "game/foundation/containers/KVList.h"
#include "game/world/objects/ObjectController.h"

#include <memory>

class LemurGemData;

// Holds gems back until it is time for them to appear.
class LemurGemSpawnController final : public ObjectController {
 public:
  void Add(const std::shared_ptr<LemurGemData>& data);
  void Remove(InstanceID instanceID);
  void Clear();

  KVList<InstanceID, TimerManager::TimerItem> gems;  // a timer for each gem, which spawns it
};
