#pragma once

#include "game/jobs/Changes.h"

// The orders on the board.
namespace Jobs {

engine::Routine ApplyBoardOrderChanges(Changes<Kivra::BoardOrderChangeBase> changes);

}  // namespace Jobs
