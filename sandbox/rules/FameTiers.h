#pragma once

#include "sandbox/World.h"

namespace sandbox {

// Raises the player's tier of fame if they have gathered enough points, and gives them the tickets of each new tier.
void RaiseFame(World& world, Player& player);

}  // namespace sandbox
