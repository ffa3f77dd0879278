#pragma once

namespace engine {
class SceneObject;
class Sprite;
class TextureWidget;
}  // namespace engine

// The crown of the first, second or third place. It is hidden for everybody else.
void ShowCrown(engine::TextureWidget& crown, int rank);
void ShowCrown(engine::Sprite& smallCrown, int rank);
// For templates with a child for each of the three.
void ShowCrown(const engine::SceneObject& crowns, int rank);
