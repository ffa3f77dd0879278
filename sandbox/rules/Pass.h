#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// Adds experience to the player's pass for the season, up to the limit for a day.
void GainPassExp(Act& act, int exp);

}  // namespace sandbox
