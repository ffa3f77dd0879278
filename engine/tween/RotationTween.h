#pragma once

#include "engine/math/Vector.h"
#include "engine/tween/TweenComponent.h"

namespace engine {

// Turns its object by changing its local angles in degrees: from 0 to 360 is a full turn.
class RotationTween final : public TweenComponent {
 public:
  // Starts a tween on the object from its current angles. Times are in seconds.
  static RotationTween* Begin(SceneObject* object, float duration, const Vector3& to, float delay = 0);

  Vector3 from, to;

  void SetStartToCurrentValue() override { from = Value(); }
  void SetEndToCurrentValue() override { to = Value(); }

 protected:
  void OnUpdate(float factor, bool isFinished) override;

 private:
  Vector3 Value() const;
};

}  // namespace engine
