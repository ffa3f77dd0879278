#pragma once

#include "engine/math/Color.h"
#include "engine/tween/TweenComponent.h"

namespace engine {

// Changes the colour of the first component on its object or below it that has one.
class ColorTween final : public TweenComponent {
 public:
  engine::Color from, to;

 protected:
  void OnUpdate(float factor, bool isFinished) override;
};

}  // namespace engine
