#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string_view>

namespace standins {

// A building on its plot. The words of its name choose between a cottage, a barn, a silo, a tower and their like; a
// shop or a workshop shows what it makes over its door. A higher grade is a larger building.
Figure MakeBuilding(std::string_view name, Cells area, int grade);
// The plot while it is being built on, with the frame of the house to come.
Figure MakeScaffold(std::string_view name, Cells area);

}  // namespace standins
