#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string_view>

namespace standins {

// What makes a town pretty: lamps, flower beds, arches. A name that tells nothing gives a stone with a bowl of flowers.
Figure MakeDecoration(std::string_view name, Cells area, float height = 1);
// A board that shows what its owner writes on it.
Figure MakeNamePlate(std::string_view name);
// The monument to a town's fame, from rank 0 upwards.
Figure MakeHonorStatue(std::string_view name, int rank);
// Where people sit and play: a swing, a bench, a carousel.
Figure MakeFacility(std::string_view name, Cells area);

// What joins up with its neighbours. The game copies the first child, and gives the copy the shape of the child whose
// number fits the neighbours.
Figure MakePath(std::string_view name);
Figure MakeWaterway(std::string_view name);
Figure MakeFence(std::string_view name);

}  // namespace standins
