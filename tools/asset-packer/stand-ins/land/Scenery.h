#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <functional>

namespace standins::land {

// Makes what grows and lies around the town: woods, flowers, reeds, and lanterns on the lake. Leaves out the places for
// which `isTaken` returns true.
Figure MakeScenery(const std::function<bool(Vector2)>& isTaken);

// A paper lantern, half a cell high.
Clay Lantern(int color);
// A post with a paper lantern.
Clay LampPost();

}  // namespace standins::land
