#pragma once

#include "engine/platform/formats/Image.h"

#include <string_view>

// Wallpapers and floor coverings. The last word of a name tells the pattern: "Furniture_WallStars" has stars. A
// name that tells nothing gets a plain pattern in a colour of its own.
namespace standins::rooms {

// One cell wide and as high as a room. Its upper edge is the cornice, whose colour the wall's top and back have, too.
engine::Image PaintWallpaper(std::string_view name);
// One cell.
engine::Image PaintFloor(std::string_view name);
// An icon: a few cells of either, in a frame.
engine::Image PaintSample(const engine::Image& covering);

// The soft shade that lies on each piece of a wall, and of a floor.
engine::Image PaintWallShade();
engine::Image PaintFloorShade();

}  // namespace standins::rooms
