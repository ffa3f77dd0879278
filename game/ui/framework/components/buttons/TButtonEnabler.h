#pragma once

#include "engine/scene/Component.h"

// Switches a button on or off, with its caption and its colliders, as one flag says. A list below a button that is off
// can still be scrolled.
class TButtonEnabler final : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> target;  // this object when none is given
  bool applyToChildren = false;             // also to the buttons and captions below it
  bool enableButton = true;

  void UpdateButtons(bool flag);

  void Start() override;
  void Update() override;

 private:
  bool isEnabled = false;     // what was applied last
  double lastUpdateTime = 0;  // in real time
};
