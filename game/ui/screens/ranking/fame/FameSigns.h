#pragma once

#include "schema/design/Forward.h"

#include <string_view>

namespace engine {
class Grid;
}

// "FameIcon1" to "FameIcon5" show a grade of fame by as many of its signs as it has, in the size "_30" or "_50".
void ShowFameSigns(engine::Grid& signs, const Kivra::Blueprint::Fame& grade, std::string_view size);
// For a grade that is not known, the first sign as it is.
void ShowOneFameSign(engine::Grid& signs);
