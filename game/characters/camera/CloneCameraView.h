#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

// Lets a second camera zoom with the first, so that what it draws over the town stays in its place.
class CloneCameraView final : public engine::Component {
 public:
  // Late, when the first has zoomed.
  void LateUpdate() override;

  engine::Ref<engine::Camera> source, target;
};
