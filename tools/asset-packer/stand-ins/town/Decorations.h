#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string_view>

namespace standins {

// Makes a decoration, such as a lamp, a flower bed or an arch. A name without a known word gives a stone bowl of
// flowers.
Figure MakeDecoration(std::string_view name, Cells area, float height = 1);
// Makes a board that shows what its owner writes on it.
Figure MakeNamePlate(std::string_view name);
// Makes the monument to a town's fame. Ranks begin at 0.
Figure MakeHonorStatue(std::string_view name, int rank);
// Makes a thing on which people sit or play, such as a swing, a bench or a carousel.
Figure MakeFacility(std::string_view name, Cells area);

// Make tiles that join up with their neighbours. The game copies the first child, and gives the copy the shape of the
// child whose number fits the neighbours.
Figure MakePath(std::string_view name);
Figure MakeWaterway(std::string_view name);
Figure MakeFence(std::string_view name);

}  // namespace standins
