#pragma once

#include "engine/scene/Component.h"

// Keeps a flat object of the town parallel to the camera's picture.
class AlignToCamera final : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> target;  // the camera's object

  void Start() override;
  void LateUpdate() override;
};
