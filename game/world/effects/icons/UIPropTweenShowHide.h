#pragma once

#include "engine/scene/Component.h"

// Shows an icon over a prop by letting it grow, and hides it by letting it shrink.
class UIPropTweenShowHide final : public engine::Component {
 public:
  void UpdateVisibility(bool visible);
  // Hides the icon at the start. Later calls do nothing.
  void ResetTarget();

  void Start() override { ResetTarget(); }

  engine::Ref<engine::SceneObject> target;

 private:
  void Grow();
  void Shrink();

  bool initialized_ = false;
  int tweenID_ = 0;
};
