#pragma once

#include "engine/scene/Ref.h"

#include <vector>

namespace engine {
class SceneObject;
class ScrollView;
}  // namespace engine

// The lists in which something lies that the player is to touch. They bring it into view and rest there: neither a
// finger nor the mouse's wheel moves them until they are let go.
class ListsAbove {
 public:
  // Those above another thing are let go. Nothing for none.
  void Hold(const engine::SceneObject* thing);
  // What is shown may have moved, or the list been filled anew. Not under a finger that holds the thing.
  void KeepInView(const engine::SceneObject& thing) const;

 private:
  std::vector<engine::Ref<engine::ScrollView>> held_;  // the innermost first
};
