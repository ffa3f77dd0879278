#include "game/net/VisitJobs.h"

#include "engine/platform/Log.h"

VisitHouseJob::VisitHouseJob(bool, std::shared_ptr<WarpContext>) {}
VisitBuildingJob::VisitBuildingJob(const InstanceID&, bool, std::shared_ptr<WarpContext>) {}

engine::Routine VisitHouseJob::Do() {
  engine::Pending("VisitHouseJob.Do");
  co_return;
}

engine::Routine VisitBuildingJob::Do() {
  engine::Pending("VisitBuildingJob.Do");
  co_return;
}
