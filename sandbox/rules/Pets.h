#pragma once

#include "sandbox/Design.h"

namespace sandbox {

// Raises the pet's level if it has eaten enough, because no client can ask for that. The experience of a fully grown
// pet stays below the next level, or clients would announce that level again and again. Returns whether the pet has
// grown.
bool GrowUp(Design& design, Json& pet);

}  // namespace sandbox
