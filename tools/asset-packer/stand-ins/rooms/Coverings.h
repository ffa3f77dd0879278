#pragma once

#include "engine/platform/formats/Image.h"

#include <string_view>

// Wallpapers and floor coverings. The last word of a name tells the pattern: "Furniture_WallStars" has stars. A name
// without a known word gets stripes or tiles in a colour of its own.
namespace standins::rooms {

// Paints one cell of a wall in its whole height. The upper edge is the cornice, whose colour the wall's top and back
// have, too.
engine::Image PaintWallpaper(std::string_view name);
// Paints one cell of a floor.
engine::Image PaintFloor(std::string_view name);
// Paints an icon that shows a few cells of a wallpaper or a floor covering in a frame.
engine::Image PaintSample(const engine::Image& covering);

// Paint the shade that lies on each piece of a wall, and of a floor. The floor's is plain white.
engine::Image PaintWallShade();
engine::Image PaintFloorShade();

}  // namespace standins::rooms
