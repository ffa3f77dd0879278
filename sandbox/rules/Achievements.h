#pragma once

#include "sandbox/Act.h"

#include <string>

namespace sandbox {

// A deed by the achievements' name for it, such as "FishingRiver". Each group counts on through all its steps, also
// while a reward waits to be taken.
void CountForAchievements(Act& act, const std::string& action, int count = 1);

}  // namespace sandbox
