#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"

// The ladder game of a landmark.
namespace Jobs {

// The game follows the time from now on, until the town is left, and points the player at what can be done.
engine::Routine PrepareLadderGame();
engine::Routine ApplyLadderGameChange(Changes<Kivra::LadderGameChangeBase> changes);

}  // namespace Jobs
