#pragma once

#include "sandbox/Design.h"

namespace sandbox {

// A pet grows by what it has eaten: no client can ask for that. Whoever is fully grown stays short of another level,
// or clients would announce it for good. Tells whether it has grown.
bool GrowUp(Design& design, Json& pet);

}  // namespace sandbox
