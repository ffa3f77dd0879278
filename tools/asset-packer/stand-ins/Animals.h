#pragma once

#include "tools/asset-packer/stand-ins/Figure.h"

#include <string_view>

namespace standins {

// Pets, livestock, wild animals and fish, known by their names.
Figure MakeAnimal(std::string_view name);
// A villager's head, for a portrait.
Clay MakePortrait(std::string_view name);
// What one wears, as it hangs in a shop. The socket says where it is worn: "Hair", "UpperBody".
Clay MakeWear(std::string_view name, std::string_view socket);

}  // namespace standins
