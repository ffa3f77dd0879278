#pragma once

#include "engine/scene/Component.h"

// Lets an icon over a prop grow out of nothing, and shrink away.
class UIPropTweenShowHide final : public engine::Component {
 public:
  void UpdateVisibility(bool visible);
  // It begins hidden.
  void ResetTarget();

  void Start() override { ResetTarget(); }

  engine::Ref<engine::SceneObject> target;

 private:
  void Grow();
  void Shrink();

  bool initialized_ = false;
  int tweenID_ = 0;
};
