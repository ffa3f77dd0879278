#pragma once

#include "sandbox/Act.h"

#include <string>

namespace sandbox {

// A deed by the achievements' name for it, such as "FishingRiver". Each group counts up to the target of its step, and
// goes on from there once the player has taken the reward.
void CountForAchievements(Act& act, const std::string& action, int count = 1);

}  // namespace sandbox
