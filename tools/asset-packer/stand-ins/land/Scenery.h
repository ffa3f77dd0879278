#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <functional>

namespace standins::land {

// What grows and lies around the town: woods, flowers, reeds, and lanterns on the lake. It keeps away from the places
// that are taken.
Figure MakeScenery(const std::function<bool(Vector2)>& isTaken);

// A paper lantern, half a cell high.
Clay Lantern(int color);
// One on a post.
Clay LampPost();

}  // namespace standins::land
