#pragma once

#include "engine/math/Vector.h"

namespace engine {
class SceneObject;
}

namespace SceneHelper {

// With what the frame is drawn: with all that is opaque, or later with what can be seen through.
inline constexpr int kFrameAmongOpaque = 2000, kFrameAmongTransparent = 3000;

// A frame on the ground around what is selected, so many cells wide and deep: a new one, or the one that is given.
// Nothing when its template is missing.
engine::SceneObject* ShowFocusEffect(const engine::Vector3& position, float width, float height, int renderQueue,
                                     engine::SceneObject* effect = nullptr);

}  // namespace SceneHelper
