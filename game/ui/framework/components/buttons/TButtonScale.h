#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

// Enlarges a button while it is pressed.
class TButtonScale final : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> tweenTarget;  // nullptr: this object
  engine::Vector3 pressed{1.05f, 1.05f, 1.05f};
  float duration = 0.2f;

  void OnPress(bool isPressed);

  void Start() override;
  void OnDisable() override;

 private:
  engine::Vector3 mScale;  // scale of `tweenTarget` while it is not pressed
  bool mStarted = false;
};
