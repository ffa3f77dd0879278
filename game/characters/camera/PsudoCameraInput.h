#pragma once

#include "engine/scene/Component.h"

class CameraController;

// Controls the camera while a map is made: the arrow keys move it, with shift they turn it, and the wheel zooms. It is
// on the CameraController's object, and the game disables it.
class PsudoCameraInput final : public engine::Component {
 public:
  void Awake() override;
  void Update() override;

 private:
  void Turn(float deltaTime);
  void Pan(float deltaTime);

  engine::Ref<CameraController> controller;
};
