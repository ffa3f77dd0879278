#pragma once

#include "game/jobs/Changes.h"

// Jobs for the orders on the board.
namespace Jobs {

engine::Routine ApplyBoardOrderChanges(Changes<Kivra::BoardOrderChangeBase> changes);

// If a new day has begun, allows the full number of special orders again.
void RenewSpecialOrders();

}  // namespace Jobs
