#pragma once

#include "engine/math/Vector.h"

namespace engine {
class SceneObject;
}

namespace SceneHelper {

// Values for `renderQueue`: draw the frame with the opaque things, or later with the transparent ones.
inline constexpr int kFrameAmongOpaque = 2000, kFrameAmongTransparent = 3000;

// Shows a frame of `width` by `height` cells on the ground around something selected. Reuses `effect` if it is given.
// Returns nullptr if the frame's template is missing.
engine::SceneObject* ShowFocusEffect(const engine::Vector3& position, float width, float height, int renderQueue,
                                     engine::SceneObject* effect = nullptr);

}  // namespace SceneHelper
