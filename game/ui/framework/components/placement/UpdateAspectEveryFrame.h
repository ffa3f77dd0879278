#pragma once

#include "engine/scene/Component.h"

// Sets the aspect ratio of the fitter on the same object to that of the current picture, which can change at any time.
class UpdateAspectEveryFrame final : public engine::Component {
 public:
  void Start() override;
  void Update() override;
  void LateUpdate() override;
};
