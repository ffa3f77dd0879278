#pragma once

#include "engine/math/Color.h"
#include "engine/tween/TweenComponent.h"

namespace engine {

// Changes the colour of what its object shows, or of the first thing below it that has one.
class ColorTween final : public TweenComponent {
 public:
  // Starts one from the present state.
  static ColorTween* Begin(SceneObject* object, float duration, const engine::Color& to, float delay = 0);

  engine::Color from, to;

  void SetStartToCurrentValue() override { from = Value(); }
  void SetEndToCurrentValue() override { to = Value(); }

 protected:
  void OnUpdate(float factor, bool isFinished) override;

 private:
  engine::Color Value() const;
};

}  // namespace engine
