#pragma once

#include "game/core/jobs/JobQueue.h"
#include "game/foundation/LockableManagerBase.h"

// What must reach the player also while the game's jobs stand still: errors, and refusals at the login.
class SysJobManager final : public LockableManagerBase<SysJobManager, JobQueue> {
 private:
  friend class LockableManagerBase;
  SysJobManager() : LockableManagerBase("SysJob", "SysJobManager") {}
};
