#pragma once

#include "engine/scene/Component.h"

#include <vector>

// Knows whether any camera sees the renderer of its object, and tells other objects when this changes.
class TraitVisibility : public engine::Component {
 public:
  void OnBecameVisible() { Tell(true); }
  void OnBecameInvisible() { Tell(false); }

  std::vector<engine::Ref<engine::SceneObject>> messageReceivers;
  bool isVisible = false;

 private:
  void Tell(bool visible);
};
