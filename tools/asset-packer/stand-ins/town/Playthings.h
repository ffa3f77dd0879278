#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <optional>
#include <string_view>

namespace standins {

// Makes a decoration that answers a touch or is played on. Returns an empty optional if the name is not that of a
// plaything.
std::optional<Figure> MakePlaything(std::string_view name);

}  // namespace standins
