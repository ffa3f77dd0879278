#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string_view>
#include <vector>

namespace standins::town {

// What others leave on a town's ground: the two letters, the parcel and the gift. All of them can fade away.
std::vector<Figure> MakePost();
// A chest whose lid springs open.
Figure MakeTreasureBox(std::string_view name);

}  // namespace standins::town
