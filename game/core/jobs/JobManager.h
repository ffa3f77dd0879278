#pragma once

#include "game/core/jobs/JobQueue.h"
#include "game/foundation/LockableManagerBase.h"

#include <vector>

// The game's own jobs: what server answers change, effects, changes of place. Locked while a town is left, so that
// nothing of the old one gets into the new one.
class JobManager final : public LockableManagerBase<JobManager, JobQueue> {
 public:
  // What PushTown was given while no town was there. It is forgotten when the servers describe the next town, for they
  // have counted it in; what comes after that is run when the town is there.
  std::vector<Core::Action<>> TownNews;

 private:
  friend class LockableManagerBase;
  JobManager() : LockableManagerBase("Job", "JobManager") {}
};
