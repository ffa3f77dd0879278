#pragma once

#include "game/core/jobs/JobQueue.h"
#include "game/foundation/LockableManagerBase.h"

// Jobs that open screens by themselves, each when the interface is free. A level-up, for example, waits for the end of
// a dialogue.
class UIJobManager final : public LockableManagerBase<UIJobManager, JobQueue> {
 public:
  // Returns whether a job is running or waiting. A job that was just added does not count yet.
  bool IsBusy() const { return busy_; }

 private:
  friend class LockableManagerBase;
  UIJobManager() : LockableManagerBase("UI", "") {}

  // In this queue, a pause stops the running job between its steps. It does not stop the next job from beginning.
  engine::Routine Drain(int drain) override;

  bool busy_ = false;
};
