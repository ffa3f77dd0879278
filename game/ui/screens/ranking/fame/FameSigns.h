#pragma once

#include "schema/design/Forward.h"

#include <string_view>

namespace engine {
class Grid;
}

// Shows as many signs as the grade of fame has. They are the children "FameIcon1" to "FameIcon5" of `signs`. `size` is
// "_30" or "_50".
void ShowFameSigns(engine::Grid& signs, const Kivra::Blueprint::Fame& grade, std::string_view size);
// For a grade that is not known: shows only the first sign, with the picture that it has.
void ShowOneFameSign(engine::Grid& signs);
