#pragma once

#include "engine/scene/Component.h"

// What simply goes away when the player goes back.
class THideOnBackNavigation final : public engine::Component {
 public:
  void OnNavigateBack();

  engine::Ref<engine::SceneObject> target;  // its own object when none is given
};
