#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

namespace engine {
struct Image;
}

namespace standins::land {

// Meadow, shore and hills with the ways on them, in tiles, and what rays hit of them.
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
