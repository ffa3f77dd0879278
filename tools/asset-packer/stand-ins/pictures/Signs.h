#pragma once

#include "tools/asset-packer/stand-ins/pictures/Drawing.h"

#include <string_view>

namespace standins::pictures {

// The drawing of a plain word: "Heart", "Axe", "House". Empty for a word that has none.
Drawing FindSign(std::string_view word);

}  // namespace standins::pictures
