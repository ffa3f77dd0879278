#pragma once

namespace engine {
class SceneObject;
class Sprite;
class TextureWidget;
}  // namespace engine

// Shows the crown for the first, second or third place, and hides it for all others.
void ShowCrown(engine::TextureWidget& crown, int rank);
void ShowCrown(engine::Sprite& smallCrown, int rank);
// For templates that have a child for each of the three crowns.
void ShowCrown(const engine::SceneObject& crowns, int rank);
