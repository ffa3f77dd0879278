#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// Called when a player has arrived in a town. Plans the announcements that Operators.json has for later.
void PlanNews(Act& act);

}  // namespace sandbox
