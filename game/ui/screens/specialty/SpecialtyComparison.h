#pragma once

#include "schema/design/Forward.h"

namespace engine {
class SceneObject;
}

// Fills the rows "Time", "Point" and the rewards "0" to "2" with what a maker does now and what it would do. Gives the
// number of the last reward that is shown; 0 when there is none.
int CompareSpecialties(engine::SceneObject* rows, const Kivra::Blueprint::Specialty& current,
                       const Kivra::Blueprint::Specialty& next);
