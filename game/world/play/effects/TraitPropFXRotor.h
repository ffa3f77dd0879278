#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

// A wheel of fortune: it gathers speed, slows down, and stops at the angle that it was given. It runs in real time.
class TraitPropFXRotor final : public engine::Component {
 public:
  void Play(int angle);
  bool IsPlaying() const { return playing; }
  // A spin that was cut short is over.
  void OnEnable() override;

  engine::Ref<engine::SceneObject> target;  // turns about its y axis
  // In degrees and seconds.
  float velocityLimit = 3000, accel = 1200, accelTime = 3, decel = -250;
  float finalAngle = 0;

 private:
  engine::Routine Spin();
  void TurnTo(float angle);

  bool playing = false;
};
