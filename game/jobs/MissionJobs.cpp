#include "game/jobs/MissionJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::DailyMissionAddJob() {
  engine::Pending("Jobs.DailyMissionAddJob");
  co_return;
}
