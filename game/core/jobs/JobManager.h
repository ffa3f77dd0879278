#pragma once

#include "game/core/jobs/JobQueue.h"
#include "game/foundation/LockableManagerBase.h"

#include <vector>

// The game's own jobs: changes from servers' answers, effects, and changes of place. The queue is locked while the
// player leaves a town, so that jobs of the old town do not change the new one.
class JobManager final : public LockableManagerBase<JobManager, JobQueue> {
 public:
  // The work that PushTown() received while no town was loaded. It is dropped when the servers describe the next town,
  // because the description includes the news. Work that arrives after that runs when the town is loaded.
  std::vector<Core::Action<>> TownNews;

 private:
  friend class LockableManagerBase;
  JobManager() : LockableManagerBase("Job", "JobManager") {}
};
