#pragma once

#include "sandbox/Act.h"

#include <vector>

namespace sandbox {

// The goods that one kind of order may ask the player for by now: those that have its column, such as "BoatOrder", set,
// and a price.
std::vector<int> WishedGoods(Act& act, const std::string& column);

// So many kinds of them, as a list of {ItemRef, Count}.
Json DrawGoods(Act& act, const std::string& column, int kinds);

}  // namespace sandbox
