#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

// Gives a second camera the zoom of the first, so that what the second one draws over the town stays in place.
class CloneCameraView final : public engine::Component {
 public:
  // Runs late, when the first camera has already zoomed.
  void LateUpdate() override;

  engine::Ref<engine::Camera> source, target;
};
