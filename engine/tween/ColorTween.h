#pragma once

#include "engine/math/Color.h"
#include "engine/tween/TweenComponent.h"

namespace engine {

// Changes the colour of the first component on its object or below it that has one.
class ColorTween final : public TweenComponent {
 public:
  // Starts a tween on the object from its current colour. Times are in seconds.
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
