#pragma once

#include "sandbox/Act.h"

#include <vector>

namespace sandbox {

// Returns the goods that one kind of order may ask the player for at their level: those that have a price, and whose
// column for this kind, such as "BoatOrder", is set.
std::vector<int> WishedGoods(Act& act, const std::string& column);

// Draws up to `kinds` different goods from WishedGoods(). Returns a list of {ItemRef, Count}.
Json DrawGoods(Act& act, const std::string& column, int kinds);

}  // namespace sandbox
