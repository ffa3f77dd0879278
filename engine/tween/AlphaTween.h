#pragma once

#include "engine/tween/TweenComponent.h"

namespace engine {

// Changes the opacity of the first component on its object or below it that can fade.
class AlphaTween final : public TweenComponent {
 public:
  float from = 1, to = 1;

 protected:
  void OnUpdate(float factor, bool isFinished) override;
};

}  // namespace engine
