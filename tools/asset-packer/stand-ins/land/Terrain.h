#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

namespace engine {
struct Image;
}

namespace standins::land {

// The meadow, the shore and the hills with the ways on them, cut into tiles, and colliders for the dry land.
Figure MakeTerrain();
// The lake, the river and the ponds.
Figure MakeWater();
// The curves that fish swim along: "Flow", "River" and "Sea", each with its curves below it.
Figure MakeCurrents();

// The textures of the materials in assets/world/Land.
engine::Image PaintGrain();
engine::Image PaintRipples();
engine::Image PaintDot();

}  // namespace standins::land
