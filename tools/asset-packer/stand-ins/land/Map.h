#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <map>
#include <span>
#include <string>

namespace standins::land {

// Returns the layers of the map that the game reads, as bytes by the layer's name. They tell for each cell what the
// ground is made of, and whether one can walk there, build there and drop a letter there. Nothing can be built on the
// places in `keptFree`.
std::map<std::string, std::string> MakeMapLayers(std::span<const Figure> fixtures, std::span<const Vector2> keptFree);

}  // namespace standins::land
