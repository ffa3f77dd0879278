#pragma once

#include "engine/tween/TweenComponent.h"

namespace engine {

// Fades what its object shows, or the first thing below it that can fade.
class AlphaTween final : public TweenComponent {
 public:
  // Starts one from the present state.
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
