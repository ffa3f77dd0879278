#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

// A wheel of fortune. It speeds up, slows down, and stops at the given angle. It runs in real time.
class TraitPropFXRotor final : public engine::Component {
 public:
  void Play(int angle);
  bool IsPlaying() const { return playing; }
  // Ends a spin that was interrupted, and shows its final angle.
  void OnEnable() override;

  engine::Ref<engine::SceneObject> target;  // turns about its y axis
  // Angles are in degrees, times in seconds.
  float velocityLimit = 3000, accel = 1200, accelTime = 3, decel = -250;
  float finalAngle = 0;

 private:
  engine::Routine Spin();
  void TurnTo(float angle);

  bool playing = false;
};
