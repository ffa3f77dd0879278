#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <optional>
#include <string_view>

namespace standins {

// A decoration that answers a touch or is played on; nothing when the name is that of none.
std::optional<Figure> MakePlaything(std::string_view name);

}  // namespace standins
