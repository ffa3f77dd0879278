#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <functional>

namespace engine {

// Draws a panel to a place as a spring would, with what it clips staying where it is on the screen. Switches itself off
// when it is there.
class SpringPanel final : public Component {
 public:
  Vector3 target;
  float strength = 10;
  std::function<void()> onFinished;  // once

  // To a local position, from wherever it is.
  static SpringPanel* Begin(SceneObject* panel, const Vector3& target, float strength);

  void Update() override;
};

// The part of the way that is left after so much time, for springs and for momentum that dies away.
float SpringRest(float strength, float seconds);

}  // namespace engine
