#pragma once

#include "engine/scene/Component.h"

class CameraController;

// Beside the camera's controller, for those who make maps: the arrow keys pan, with shift they turn, and the wheel
// zooms. The game switches it off.
class PsudoCameraInput final : public engine::Component {
 public:
  void Awake() override;
  void Update() override;

 private:
  void Turn(float deltaTime);
  void Pan(float deltaTime);

  engine::Ref<CameraController> controller;
};
