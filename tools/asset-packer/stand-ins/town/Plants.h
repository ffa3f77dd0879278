#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string_view>

namespace standins {

// Makes a tree with its three looks: "0" bears fruit, "1" does not, "2" has wilted. The name tells the kind of fruit.
Figure MakeTree(std::string_view name);
// Makes a young tree in its first, second or third stage.
Figure MakeSprout(std::string_view name, int stage);
// Makes a field of a crop: "0" has sprouted, "1" is growing, "2" is ripe.
Figure MakeCrop(std::string_view name, bool isStar);
// Makes the soil of a field: "on" is sown, "off" lies bare.
Figure MakePlot(std::string_view name, Cells area);
// Makes land that has not been cleared yet.
Figure MakeWilderness(std::string_view name, Cells area);

// Plants that decorations use, too.
Clay Trunk(int color);
Clay Crown(int color);
Clay DeadTree();
Clay Grass(int color);

}  // namespace standins
