#pragma once

#include "engine/scene/Component.h"

// Tells the aspect-ratio fitter on its object the shape of the picture there, which may be another one at any time.
class UpdateAspectEveryFrame final : public engine::Component {
 public:
  void Start() override;
  void Update() override;
  void LateUpdate() override;
};
