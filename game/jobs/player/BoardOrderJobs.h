#pragma once

#include "game/jobs/Changes.h"

// The orders on the board.
namespace Jobs {

engine::Routine ApplyBoardOrderChanges(Changes<Kivra::BoardOrderChangeBase> changes);

// As many special ones as each day has, once the last day's are over.
void RenewSpecialOrders();

}  // namespace Jobs
