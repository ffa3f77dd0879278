#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string_view>

namespace standins {

// What makes a town or a room pretty, and the small things that lie about: fences, lamps, benches, beds, chests. A name
// that tells nothing gives a stone with a bowl of flowers.
Figure MakeDecoration(std::string_view name, Cells area, float height = 1);
// A fenced meadow with the animals' house.
Figure MakeRanch(std::string_view name, Cells area);

}  // namespace standins
