#pragma once

#include "sandbox/Act.h"

#include <string>

namespace sandbox {

// Counts an action for the achievements. `action` is their name for it, such as "FishingRiver". An achievement counts
// on through all its steps, also while a reward waits to be collected.
void CountForAchievements(Act& act, const std::string& action, int count = 1);

}  // namespace sandbox
