#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Component.h"

// Where the town's camera looks, and from how near. (The beginning of it.)
class CameraController final : public engine::Component {
 public:
  struct CameraSetting {
    engine::ReactiveValue<float> zoomRate{1};
  };

  // Between 1 and 2. Gives back what it has become.
  float SetZoomRate(float rate);
  void SetLookAtTarget(engine::SceneObject* target);

  CameraSetting currentSetting;
};
