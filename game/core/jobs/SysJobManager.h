#pragma once

#include "game/core/jobs/JobQueue.h"
#include "game/foundation/LockableManagerBase.h"

// Jobs that have to run even while the game's own queue is paused: messages about errors and refused sign-ins.
class SysJobManager final : public LockableManagerBase<SysJobManager, JobQueue> {
 private:
  friend class LockableManagerBase;
  SysJobManager() : LockableManagerBase("SysJob", "SysJobManager") {}
};
