#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// A delivery: other goods on each of the shop's stands, as many as its grade has. Higher grades also sell what is
// dearer, and show that first.
void RenewDisplay(Act& act, Json& shop);

}  // namespace sandbox
