#pragma once

#include "schema/design/Forward.h"

namespace engine {
class SceneObject;
}

// Fills the rows "Time", "Point" and the rewards "0" to "2" with the values of the maker's present and next design.
// Returns the number of the last reward row that is shown, or 0 if there is none.
int CompareSpecialties(engine::SceneObject* rows, const Kivra::Blueprint::Specialty& current,
                       const Kivra::Blueprint::Specialty& next);
