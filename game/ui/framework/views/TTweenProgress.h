#pragma once

#include "engine/tween/TweenComponent.h"

namespace engine {
class ProgressBar;
}

// Fills or empties a bar over time.
class TTweenProgress final : public engine::TweenComponent {
 public:
  engine::Ref<engine::ProgressBar> progressBar;  // the bar on this object if not set
  float from = 0, to = 1;

  // Moves the bar from its present value to `value`. With a `duration` of 0 this happens at once.
  static TTweenProgress* Begin(engine::SceneObject* object, float duration, float value, float delay = 0);

  float Value() const;
  void SetValue(float value);
  void SetStartToCurrentValue() { from = Value(); }
  void SetEndToCurrentValue() { to = Value(); }

  void Awake() override;

 protected:
  void OnUpdate(float factor, bool isFinished) override;
};
