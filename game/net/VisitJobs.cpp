/*
 * Defines the four jobs for entering and leaving buildings: their constructors keep none of their
 * arguments, and Do() passes the job's name to engine::Pending and ends, with co_return making it
 * a coroutine that yields an engine::Routine.
 */
#include "game/net/VisitJobs.h"

#include "engine/platform/Log.h"

VisitHouseJob::VisitHouseJob(bool, std::shared_ptr<WarpContext>) {}
VisitBuildingJob::VisitBuildingJob(const InstanceID&, bool, std::shared_ptr<WarpContext>) {}
LeaveHouseJob::LeaveHouseJob(std::shared_ptr<WarpContext>) {}
LeaveBuildingJob::LeaveBuildingJob(std::shared_ptr<WarpContext>) {}

engine::Routine VisitHouseJob::Do() {
  engine::Pending("VisitHouseJob.Do");
  co_return;
}

engine::Routine VisitBuildingJob::Do() {
  engine::Pending("VisitBuildingJob.Do");
  co_return;
}

engine::Routine LeaveHouseJob::Do() {
  engine::Pending("LeaveHouseJob.Do");
  co_return;
}

engine::Routine LeaveBuildingJob::Do() {
  engine::Pending("LeaveBuildingJob.Do");
  co_return;
}
