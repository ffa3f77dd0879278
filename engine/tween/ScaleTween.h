#pragma once

#include "engine/math/Vector.h"
#include "engine/tween/TweenComponent.h"

namespace engine {

// Changes the local scale of its object.
class ScaleTween final : public TweenComponent {
 public:
  // Starts a tween on the object from its current scale. Times are in seconds.
  static ScaleTween* Begin(SceneObject* object, float duration, const Vector3& to, float delay = 0);

  Vector3 from = Vector3::One(), to = Vector3::One();

 protected:
  void OnUpdate(float factor, bool isFinished) override;
};

}  // namespace engine
