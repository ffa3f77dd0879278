#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// The tree of that row has been picked, by the player or a master: it bears again after its time, or has died.
void StripTree(Act& act, Json& tree, const Json& row, const Json* master = nullptr);

}  // namespace sandbox
