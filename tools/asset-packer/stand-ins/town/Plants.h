#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string_view>

namespace standins {

// With its three looks: "0" bears fruit, "1" does not, "2" has wilted. The fruit is what the name says.
Figure MakeTree(std::string_view name);
// A young tree on its way, in its first, second or third stage.
Figure MakeSprout(std::string_view name, int stage);
// A field of it: "0" has sprouted, "1" is growing, "2" is ripe.
Figure MakeCrop(std::string_view name, bool isStar);
// The soil of a field: "on" is sown, "off" lies bare.
Figure MakePlot(std::string_view name, Cells area);
// Land that has not been cleared yet.
Figure MakeWilderness(std::string_view name, Cells area);

// The plants that decorations use, too.
Clay Trunk(int color);
Clay Crown(int color);
Clay DeadTree();
Clay Grass(int color);

}  // namespace standins
