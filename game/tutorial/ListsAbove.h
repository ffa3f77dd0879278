#pragma once

#include "engine/scene/Ref.h"

#include <vector>

namespace engine {
class SceneObject;
class ScrollView;
}  // namespace engine

// The lists that contain what the player has to touch. They scroll it into view and are locked until they are released:
// neither a finger nor the mouse wheel can move them.
class ListsAbove {
 public:
  // Locks the lists that contain `thing` and releases all others. nullptr releases all lists.
  void Hold(const engine::SceneObject* thing);
  // Called every frame, because `thing` may have moved or the list may have been refilled. Does nothing while a finger
  // presses `thing`.
  void KeepInView(const engine::SceneObject& thing) const;

 private:
  std::vector<engine::Ref<engine::ScrollView>> held_;  // the innermost first
};
