#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// Puts the next goods on the shop's stands. Shops of higher grades also sell goods for higher levels, and begin with
// those.
void RenewDisplay(Act& act, Json& shop);

}  // namespace sandbox
