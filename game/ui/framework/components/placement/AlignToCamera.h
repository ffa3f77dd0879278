#pragma once

#include "engine/scene/Component.h"

// Keeps a flat thing in the town parallel to the picture that the town's camera takes.
class AlignToCamera final : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> target;  // the camera

  void Start() override;
  void LateUpdate() override;
};
