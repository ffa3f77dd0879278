#pragma once

#include "engine/scene/Component.h"
#include "engine/tween/Easing.h"

namespace engine {
class Renderer;
}

// A rainbow. Its strength depends on the weather, and it is only seen from the side.
class TraitRainbow final : public engine::Component {
 public:
  void UpdateAlpha();

  void Start() override { UpdateAlpha(); }
  void Update() override;

  engine::Ref<engine::Renderer> rainbow;
  // The rainbow is invisible for a camera that looks along this object's direction.
  engine::Ref<engine::SceneObject> target;
  engine::EaseType tweenType = engine::EaseType::linear;
  float ratio = 0;

 private:
  float currentRatio_ = -1;
  float directionalAlpha_ = 1;
};
