#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <vector>

// The painted eyes of a cow or a pig. They show one of four pictures, and are hidden while the camera is far away or
// behind the animal.
class AnimalEye final : public engine::Component {
 public:
  void SetEye(int index);
  void UpdateEyes();

  void OnEnable() override;
  void OnDisable() override { StopAllRoutines(); }

  std::vector<engine::Ref<engine::SceneObject>> eyes;
  int eyeIndex = 0;
  float lodDistance = 0;

 private:
  engine::Routine CheckEyes();

  engine::Ref<engine::SceneObject> cameraTransform;
};
