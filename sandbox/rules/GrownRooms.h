#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// Call this after the house has got another grade, and with it a larger room. Pieces on the walls move out with the
// walls. Coverings and partitions stay where they were, although all places get new numbers.
void RefitRoom(Act& act, Json& house, int gradeBefore);

}  // namespace sandbox
