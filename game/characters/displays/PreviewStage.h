#pragma once

#include "engine/math/Color.h"

namespace engine {
class SceneObject;
}

// Functions for the components that show models on screens. Each component has a camera with a light beside it.
namespace PreviewStage {

inline constexpr float kDepth = 12, kFloor = -0.5f;

void Light(const engine::SceneObject& display, const engine::Color& color, float intensity);
void LightAsOutdoors(const engine::SceneObject& display);
// Makes the model visible to the cameras of screens, and moves it to the place of its parent.
void Put(engine::SceneObject& model);

}  // namespace PreviewStage
