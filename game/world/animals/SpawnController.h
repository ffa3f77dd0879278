#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/core/timers/TimerManager.h"
#include "game/foundation/Action.h"
#include "game/world/objects/ObjectController.h"

#include <vector>

// Keeps wild animals or shellfish that are not shown, for example because their time has not come.
class SpawnController : public ObjectController {
 public:
  // Forgets the waiting or hidden animal or shellfish with this id, so that it does not appear.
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

// Takes a random slot out of the list. Returns -1 if the list is empty.
std::int32_t PopRandomSlot(std::vector<std::int32_t>& emptySlots);
