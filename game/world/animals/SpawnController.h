#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/core/timers/TimerManager.h"
#include "game/foundation/Action.h"
#include "game/world/objects/ObjectController.h"

#include <vector>

// Keeps wild animals or shellfish that are not to be seen yet: their time has not come, or the lemur's game is on.
class SpawnController : public ObjectController {
 public:
  // One that waits for its time, or else one that is hidden.
  void Remove(const InstanceID& id);
  void UnhideAll();
  virtual void Clear();

 protected:
  void SpawnAt(engine::DateTime time, const InstanceID& id, Core::Action<> spawn);
  void Hide(const InstanceID& id, Core::Action<> spawn) { hiddens.push_back({id, std::move(spawn)}); }

 private:
  struct Waiting {
    InstanceID id;
    TimerManager::TimerItem timer;
  };
  struct Hidden {
    InstanceID id;
    Core::Action<> spawn;
  };

  bool StopWaiting(const InstanceID& id);

  std::vector<Waiting> waiting_;
  std::vector<Hidden> hiddens;
};

// Takes one of the free places at random; -1 when there is none.
std::int32_t PopRandomSlot(std::vector<std::int32_t>& emptySlots);
