#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <map>
#include <span>
#include <string>

namespace standins::land {

// What the game knows of each cell of the land with these fixtures: what it is made of, and whether one can walk there,
// build there and drop a letter there. Nothing is built on the places that are kept free. Gives the bytes of each layer
// by its name.
std::map<std::string, std::string> MakeMapLayers(std::span<const Figure> fixtures, std::span<const Vector2> keptFree);

}  // namespace standins::land
