#pragma once

#include "engine/tween/TweenComponent.h"

namespace engine {

// Changes the opacity of the first component on its object or below it that can fade.
class AlphaTween final : public TweenComponent {
 public:
  // Starts a tween on the object from its current opacity. Times are in seconds.
  static AlphaTween* Begin(SceneObject* object, float duration, float to, float delay = 0);

  float from = 1, to = 1;

  void SetStartToCurrentValue() override { from = Value(); }
  void SetEndToCurrentValue() override { to = Value(); }

 protected:
  void OnUpdate(float factor, bool isFinished) override;

 private:
  float Value() const;
};

}  // namespace engine
