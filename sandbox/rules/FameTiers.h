#pragma once

#include "sandbox/World.h"

namespace sandbox {

// Whoever has gathered enough points since they were last here signs in with a higher tier of fame, and its tickets.
void RaiseFame(World& world, Player& player);

}  // namespace sandbox
