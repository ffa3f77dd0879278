#pragma once

#include "engine/scene/Component.h"

// Enables or disables a button together with its caption and its colliders, as `enableButton` says. Colliders for
// scrolling a list stay enabled.
class TButtonEnabler final : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> target;  // nullptr: this object
  bool applyToChildren = false;             // also the buttons and captions below `target`
  bool enableButton = true;

  void UpdateButtons(bool flag);

  void Start() override;
  void Update() override;

 private:
  bool isEnabled = false;     // value of enableButton that was applied last
  double lastUpdateTime = 0;  // by Clock::RealTime()
};
