#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

// Floats beside the player at night, a little behind every move.
class Lantern final : public engine::Component {
 public:
  void OnEnable() override { ResetPosition(); }
  void Start() override { ResetPosition(); }
  void LateUpdate() override;

  // Jumps to its place.
  void ResetPosition();
  // Without a glow it is not there at all.
  void ApplyLuminance(float pointLight, float glow);

 private:
  engine::Ref<engine::SceneObject> character;
  // In the world: as a child of the player it would else be carried along.
  engine::Vector3 position, currentVelocity;
  float yaw = 0, currentAngleVelocity = 0;
};
