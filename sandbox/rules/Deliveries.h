#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// Called when a player has paid for this offer with real money, at a store or on a page outside the game. Puts the
// offer into the player's box of deliveries.
void Deliver(Act& act, int saleItem);

}  // namespace sandbox
