#pragma once

#include "tools/asset-packer/stand-ins/pictures/Drawing.h"

#include <string_view>

namespace standins::pictures {

// Returns the drawing for a plain word, such as "Heart", "Axe" or "House". Returns an empty drawing if the word has
// none.
Drawing FindSign(std::string_view word);

}  // namespace standins::pictures
