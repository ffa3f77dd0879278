#pragma once

#include "engine/routine/Routine.h"

// The fishing contests at the pond.
namespace Jobs {

// Lets the pond and the screen show how far the contest is.
engine::Routine ApplyPondFishingActionCue();
// Closes the contest when its time has come.
engine::Routine TrackPondFishingContest();

}  // namespace Jobs
