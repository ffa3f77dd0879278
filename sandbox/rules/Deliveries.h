#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// Somebody has paid for that offer with real money, at a store or on a page outside the game. It waits in the box of
// deliveries.
void Deliver(Act& act, int saleItem);

}  // namespace sandbox
