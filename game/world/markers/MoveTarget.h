#pragma once

#include "engine/scene/Component.h"

// The flag on the place to which a touch has sent the player. It faces the camera and fades as the player comes near.
class MoveTarget final : public engine::Component {
 public:
  void UpdateDistance();
  void RotateAtCamera();

  void OnEnable() override;
  void Update() override;

  // `soil`, the mark on the ground, is shown once `child` has dropped onto it.
  engine::Ref<engine::SceneObject> rotateAtCamera, child, soil;

 private:
  engine::Routine FallDown();
};
