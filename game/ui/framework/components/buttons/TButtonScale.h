#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

// Lets a button grow while it is pressed.
class TButtonScale final : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> tweenTarget;  // this object when none is given
  engine::Vector3 pressed{1.05f, 1.05f, 1.05f};
  float duration = 0.2f;

  void OnPress(bool isPressed);

  void Start() override;
  void OnDisable() override;

 private:
  engine::Vector3 mScale;  // as it was at the start
  bool mStarted = false;
};
