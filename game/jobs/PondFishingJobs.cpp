/*
 * Passes the job's name to engine::Pending() and ends without yielding.
 */
#include "game/jobs/PondFishingJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyPondFishingActionCue() {
  engine::Pending("Jobs.ApplyPondFishingActionCue");
  co_return;
}
