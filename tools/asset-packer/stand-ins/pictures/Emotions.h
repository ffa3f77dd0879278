#pragma once

#include "tools/asset-packer/stand-ins/pictures/Drawing.h"

#include <string_view>

namespace standins::pictures {

// A round face that shows a state of the emotion table: "Greet", "Sad". It smiles at a state that it does not know.
Drawing DrawEmotion(std::string_view state);

}  // namespace standins::pictures
