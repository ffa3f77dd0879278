#pragma once

#include "engine/tween/TweenComponent.h"

namespace engine {
class ProgressBar;
}

// Fills or empties a bar over time.
class TTweenProgress final : public engine::TweenComponent {
 public:
  engine::Ref<engine::ProgressBar> progressBar;  // on this object when none is given
  float from = 0, to = 1;

  // From where the bar is now. With no duration it is there at once.
  static TTweenProgress* Begin(engine::SceneObject* object, float duration, float value, float delay = 0);

  float Value() const;
  void SetValue(float value);
  void SetStartToCurrentValue() override { from = Value(); }
  void SetEndToCurrentValue() override { to = Value(); }

  void Awake() override;

 protected:
  void OnUpdate(float factor, bool isFinished) override;
};
