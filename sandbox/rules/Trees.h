#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// Called when the player or a worker has picked the tree. It bears again after its time, or is dead after its last
// harvest.
void StripTree(Act& act, Json& tree, const Json& row, const Json* master = nullptr);

}  // namespace sandbox
