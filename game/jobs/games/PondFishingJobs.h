#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"

// The fishing contests at the pond.
namespace Jobs {

// Lets the pond and the screen show how far the contest is.
engine::Routine ApplyPondFishingActionCue();
// Closes the contest when its time has come.
engine::Routine TrackPondFishingContest();
engine::Routine ApplyPondFishingContestChange(Changes<Kivra::PondFishingContestChangeBase> changes, bool notify);

}  // namespace Jobs
