#pragma once

#include "engine/render/gl/ScenePrograms.h"

namespace engine {

class Camera;

// The sun, the lamps and the surroundings of what a camera sees; no shadows yet.
gl::Scenery SceneryOf(const Camera& camera);

}  // namespace engine
