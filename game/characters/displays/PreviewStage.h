#pragma once

#include "engine/math/Color.h"

namespace engine {
class SceneObject;
}

// What the displays have in common: each stands beside a camera that has a light.
namespace PreviewStage {

inline constexpr float kDepth = 12, kFloor = -0.5f;

void Light(const engine::SceneObject& display, const engine::Color& color, float intensity);
void LightAsOutdoors(const engine::SceneObject& display);
// For the cameras of screens, and in its parent's place.
void Put(engine::SceneObject& model);

}  // namespace PreviewStage
