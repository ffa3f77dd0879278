#pragma once

#include "engine/math/Vector.h"
#include "engine/tween/TweenComponent.h"

namespace engine {

// Turns its object by changing its local angles in degrees: from 0 to 360 is a full turn.
class RotationTween final : public TweenComponent {
 public:
  Vector3 from, to;

 protected:
  void OnUpdate(float factor, bool isFinished) override;
};

}  // namespace engine
