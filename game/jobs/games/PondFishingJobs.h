#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"

// Jobs for the fishing contests at the pond.
namespace Jobs {

// Updates the pond and the HUD for the present state of the contest.
engine::Routine ApplyPondFishingActionCue();
// TrackPondFishingContest() starts the timer that closes the contest.
engine::Routine TrackPondFishingContest();
engine::Routine ApplyPondFishingContestChange(Changes<Kivra::PondFishingContestChangeBase> changes, bool notify);

}  // namespace Jobs
