#pragma once

#include "sandbox/Act.h"

namespace sandbox {

// What the townsfolk ask of the player: so many kinds of goods, as a list of {ItemRef, Count}. They are among those
// that the player can have and whose row has that column set, and change with the hour.
Json DrawGoods(Act& act, const std::string& column, int kinds);

}  // namespace sandbox
