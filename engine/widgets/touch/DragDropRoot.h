#pragma once

#include "engine/scene/Component.h"

namespace engine {

// What is dragged out of its list goes below this object, so that nothing clips or covers it. Its object wants a panel
// that lies above the others.
class DragDropRoot final : public Component {
 public:
  // The latest one that is active; nothing when there is none.
  static SceneObject* Root();

  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine
