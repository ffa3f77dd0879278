#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <functional>

namespace engine {

// Moves a panel to `target` as a spring would, while the area that the panel clips stays in place on the screen.
// Disables itself when the panel has arrived.
class SpringPanel final : public Component {
 public:
  Vector3 target;
  float strength = 10;
  std::function<void()> onFinished;  // called once, when the panel has arrived

  // Moves the panel from its present place to `target`, a local position.
  static SpringPanel* Begin(SceneObject* panel, const Vector3& target, float strength);

  void Update() override;
};

// Returns the part of the distance or speed that is left after `seconds`, for springs and for fading momentum.
float SpringRest(float strength, float seconds);

}  // namespace engine
