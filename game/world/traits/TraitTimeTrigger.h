#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/scene/GOAction.h"
#include "game/world/traits/PoolableComponent.h"

#include <vector>

// Does things at times of the server's clock: a crop ripens, a building is finished, a gift expires. What falls due
// while the object is inactive is done as soon as it is active again.
class TraitTimeTrigger final : public PoolableComponent {
 public:
  // What is due already is done inside this call.
  void Run(engine::DateTime when, GOAction<>::Pointer action);
  // The same for what is to be done only while this object is there.
  void Run(engine::DateTime when, Core::Action<> action);
  // Also from within one of the actions.
  void StopAll();
  engine::DateTime GetEarlestTime() const;

  void OnEnable() override;
  void OnDisable() override;
  void OnFreePool() override { StopAll(); }

 private:
  struct Slot {
    engine::DateTime when;
    GOAction<>::Pointer action;
  };

  void StopWaiting();
  engine::Routine WaitAndRun();

  std::vector<Slot> slots_;  // the earliest first
  unsigned stops_ = 0;
  bool activeCoroutine_ = false;
};
