#pragma once

#include "game/core/jobs/JobQueue.h"
#include "game/foundation/LockableManagerBase.h"

// Screens that open by themselves, each when the interface is free: a level-up after the dialogue before it.
class UIJobManager final : public LockableManagerBase<UIJobManager, JobQueue> {
 public:
  // A job runs or waits for its turn.
  bool IsBusy() const { return busy_; }

 private:
  friend class LockableManagerBase;
  UIJobManager() : LockableManagerBase("UI", "") {}

  // Here a pause also holds a running job between its steps, and does not hold back the next one's first.
  engine::Routine Drain(int drain) override;

  bool busy_ = false;
};
