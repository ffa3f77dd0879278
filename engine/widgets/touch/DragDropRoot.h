#pragma once

#include "engine/scene/Component.h"

namespace engine {

// The parent of items while they are dragged, so that nothing clips or covers them. Its object needs a panel that lies
// above the others.
class DragDropRoot final : public Component {
 public:
  // Returns the object of the latest active DragDropRoot, or nullptr if there is none.
  static SceneObject* Root();

  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine
