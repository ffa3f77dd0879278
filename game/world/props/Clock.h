#pragma once

#include "engine/scene/Component.h"

// A clock in the town, whose hands move once a second.
class Clock final : public engine::Component {
 public:
  void Update() override;

  engine::Ref<engine::SceneObject> hourHand, minuteHand, secondHand;
  bool townClock = false;  // shows the time where the town's owner lives, not the device's

 private:
  float timer_ = 0;
};
