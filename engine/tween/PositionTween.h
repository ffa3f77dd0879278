#pragma once

#include "engine/math/Vector.h"
#include "engine/tween/TweenComponent.h"

namespace engine {

// Moves its object by changing its local position.
class PositionTween final : public TweenComponent {
 public:
  // Starts a tween on the object from its current local position. Times are in seconds.
  static PositionTween* Begin(SceneObject* object, float duration, const Vector3& to, float delay = 0);

  Vector3 from, to;

  void SetStartToCurrentValue() override { from = Value(); }
  void SetEndToCurrentValue() override { to = Value(); }

 protected:
  void OnUpdate(float factor, bool isFinished) override;

 private:
  Vector3 Value() const;
};

}  // namespace engine
