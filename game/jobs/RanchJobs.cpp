/*
 * Takes livestock changes, passes the job's name to engine::Pending() and ends.
 */
#include "game/jobs/RanchJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyLivestockChanges(std::vector<std::shared_ptr<Kivra::LivestockChangeBase>>) {
  engine::Pending("Jobs.ApplyLivestockChanges");
  co_return;
}
