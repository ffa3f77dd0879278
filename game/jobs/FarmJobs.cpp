/*
 * Reports the job by name through engine::Pending() and ignores its arguments.
 */
#include "game/jobs/FarmJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyFarmChange(std::vector<std::shared_ptr<Kivra::FarmChangeBase>>, bool) {
  engine::Pending("Jobs.ApplyFarmChange");
  co_return;
}
