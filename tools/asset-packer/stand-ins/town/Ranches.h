#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string_view>

namespace standins::town {

// Makes a fenced yard. The animals walk on all cells but the outermost, so their house stands in the last row.
Figure MakeRanch(std::string_view name, Cells area);
// Makes a kennel or a cat's house, with a place to lie and a bowl.
Figure MakePetHouse(std::string_view name, Cells area);

}  // namespace standins::town
