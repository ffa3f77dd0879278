#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/scene/GOAction.h"
#include "game/world/traits/PoolableComponent.h"

#include <vector>

// Runs actions at times of the server's clock, such as when a crop ripens, a building is finished or a gift expires. An
// action that is due while the object is inactive runs as soon as the object is active again.
class TraitTimeTrigger final : public PoolableComponent {
 public:
  // An action that is already due runs inside this call if the object is active.
  void Run(engine::DateTime when, GOAction<>::Pointer action);
  // The same, for an action that must not run after this object has been destroyed.
  void Run(engine::DateTime when, Core::Action<> action);
  // May be called from within one of the actions.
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

  std::vector<Slot> slots_;  // sorted, the earliest first
  unsigned stops_ = 0;
  bool activeCoroutine_ = false;
};
