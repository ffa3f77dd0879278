#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// The owner's coins for each thing that a visitor has bought in a shop of their town.
constexpr int kShareOfSale = 20;

// Puts the next goods on the shop's stands. Shops of higher grades also sell goods for higher levels, and begin with
// those.
void RenewDisplay(Act& act, Json& shop);
// Sends the owner, by mail, the shares that they have not collected in the shop. Called before its goods are replaced.
void SendShares(Act& act, const Json& shop);

}  // namespace sandbox
