#pragma once

#include "engine/render/gl/ScenePrograms.h"

namespace engine {

class Camera;

// Returns the sun, the lamps and the surroundings for a camera's picture, but no shadows yet.
gl::ViewUniforms ViewUniformsOf(const Camera& camera);

}  // namespace engine
