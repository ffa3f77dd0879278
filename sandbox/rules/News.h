#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// Once a town is shown, the operators may have something to announce after a while.
void PlanNews(Act& act);

}  // namespace sandbox
