#pragma once

#include "engine/scene/Component.h"
#include "engine/tween/Easing.h"

namespace engine {
class Renderer;
}

// A rainbow: as strong as the weather says, and only when it is seen from the side.
class TraitRainbow final : public engine::Component {
 public:
  void UpdateAlpha();

  void Start() override { UpdateAlpha(); }
  void Update() override;

  engine::Ref<engine::Renderer> rainbow;
  engine::Ref<engine::SceneObject> target;  // who looks along this sees nothing
  engine::EaseType tweenType = engine::EaseType::linear;
  float ratio = 0;

 private:
  float currentRatio_ = -1;
  float directionalAlpha_ = 1;
};
