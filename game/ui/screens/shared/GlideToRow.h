#pragma once

namespace engine {
class SceneObject;
class ScrollView;
}  // namespace engine

// A list that is read from above moves until that row is the first one in view, or as far as the list goes.
void GlideToRow(engine::ScrollView& list, const engine::SceneObject& row);
