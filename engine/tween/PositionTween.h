#pragma once

#include "engine/math/Vector.h"
#include "engine/tween/TweenComponent.h"

namespace engine {

// Moves its object by changing its local position.
class PositionTween final : public TweenComponent {
 public:
  Vector3 from, to;

 protected:
  void OnUpdate(float factor, bool isFinished) override;
};

}  // namespace engine
