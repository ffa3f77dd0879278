#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string_view>
#include <vector>

namespace standins::town {

// Makes what the player finds on a town's ground: two kinds of letters, a parcel and a gift. All of them can fade away.
std::vector<Figure> MakePost();
// Makes a chest whose lid springs open.
Figure MakeTreasureBox(std::string_view name);

}  // namespace standins::town
