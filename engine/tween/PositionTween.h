#pragma once

#include "engine/math/Vector.h"
#include "engine/tween/TweenComponent.h"

namespace engine {

// Moves its object within its parent.
class PositionTween final : public TweenComponent {
 public:
  // Starts one from the present state.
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
