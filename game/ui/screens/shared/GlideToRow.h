#pragma once

namespace engine {
class SceneObject;
class ScrollView;
}  // namespace engine

// Scrolls a vertical list until `row` is the first one in view, or as far as the list goes.
void GlideToRow(engine::ScrollView& list, const engine::SceneObject& row);
