#pragma once

#include "game/core/jobs/JobQueue.h"
#include "game/foundation/LockableManagerBase.h"

// The game's own jobs: what server answers change, effects, changes of place. Locked while a town is left, so that
// nothing of the old one gets into the new one.
class JobManager final : public LockableManagerBase<JobManager, JobQueue> {
 private:
  friend class LockableManagerBase;
  JobManager() : LockableManagerBase("Job", "JobManager") {}
};
