#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

// The lantern that floats beside the player at night and follows with a short delay.
class Lantern final : public engine::Component {
 public:
  void OnEnable() override { ResetPosition(); }
  void Start() override { ResetPosition(); }
  void LateUpdate() override;

  // Moves the lantern to its place beside the player at once.
  void ResetPosition();
  // Hides the lantern if it does not glow.
  void ApplyLuminance(float pointLight, float glow);

 private:
  engine::Ref<engine::SceneObject> character;
  // In world space, because the lantern is a child of the player and would otherwise move along without delay.
  engine::Vector3 position, currentVelocity;
  float yaw = 0, currentAngleVelocity = 0;
};
