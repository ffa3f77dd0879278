#pragma once

#include "tools/asset-packer/stand-ins/pictures/Drawing.h"

#include <string_view>

namespace standins::pictures {

// Returns a round face that shows a state of the emotion table, such as "Greet" or "Sad". The face smiles if the state
// is unknown.
Drawing DrawEmotion(std::string_view state);

}  // namespace standins::pictures
