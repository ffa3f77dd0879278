/*
 * Reports the job by name through engine::Pending() and leaves the landmarks unchanged.
 */
#include "game/jobs/LandmarkJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyLandmarkChange(std::vector<std::shared_ptr<Kivra::LandmarkChangeBase>>) {
  engine::Pending("Jobs.ApplyLandmarkChange");
  co_return;
}
