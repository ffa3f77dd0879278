#pragma once

#include "engine/scene/Component.h"

// Switches an object off when the player presses the back key.
class THideOnBackNavigation final : public engine::Component {
 public:
  void OnNavigateBack();

  engine::Ref<engine::SceneObject> target;  // nullptr: this object
};
