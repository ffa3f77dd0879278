#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// The player rises in the season's pass with all that they do, by so much a day.
void GainPassExp(Act& act, int exp);

}  // namespace sandbox
