#pragma once

#include "engine/routine/Routine.h"

// The fishing contest of the town. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyPondFishingActionCue();

}  // namespace Jobs
