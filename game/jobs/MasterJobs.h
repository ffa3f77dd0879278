#pragma once

#include "engine/routine/Routine.h"

// The work of the hired workers. (The beginning of it.)
namespace Jobs {

// Looks anew at who works, and for how many visitors there is room.
engine::Routine JudgmentMasterWorkAndVistNum();
// Brings those into the town who work there or follow the player.
engine::Routine SpawnActiveMasters();

}  // namespace Jobs
