#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"

// Jobs for the ladder game, which is played at a landmark.
namespace Jobs {

// Until the town is left, keeps up to date what the player can do in the game, and shows a tip while there is something
// to do.
engine::Routine PrepareLadderGame();
engine::Routine ApplyLadderGameChange(Changes<Kivra::LadderGameChangeBase> changes);

}  // namespace Jobs
