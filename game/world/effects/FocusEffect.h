#pragma once

#include "engine/math/Vector.h"

namespace engine {
class SceneObject;
}

namespace SceneHelper {

// A frame on the ground around what is selected, so many cells wide and deep: a new one, or the one that is given.
// Nothing when its template is missing.
engine::SceneObject* ShowFocusEffect(const engine::Vector3& position, float width, float height, int renderQueue,
                                     engine::SceneObject* effect = nullptr);

}  // namespace SceneHelper
