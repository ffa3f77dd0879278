#pragma once

#include "engine/routine/Routine.h"

// The player's friends, and others that the player has met.
namespace Jobs {

// Remembers whose town this is.
engine::Routine AddVisitData();

}  // namespace Jobs
