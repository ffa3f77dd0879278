#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// The house has just got another grade, and with it a larger room. What hangs on the walls moves out with them, and
// coverings and partitions stay where they were, although all places are counted anew.
void RefitRoom(Act& act, Json& house, int gradeBefore);

}  // namespace sandbox
