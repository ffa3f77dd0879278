#pragma once

#include "game/world/play/TraitPropActionPointSit.h"
#include "game/world/play/TraitPropFX.h"

// A seat that swings like a pendulum while somebody sits on it.
class TraitPropFXActorSwing final : public TraitPropFX {
 public:
  void Play() override;
  // Lets the swing finish its half swing. The other effects are told when it is at rest.
  void Stop() override { playing = false; }
  void OnDisable() override;
  // Returns whether the swing still moves. Nobody can get up until it has stopped.
  bool IsSwingMove() const { return swingMoving; }

  float GetSwingAngle(double time) const;
  // Like GetSwingAngle(), but returns 0 once the swing has passed the middle.
  float GetSwingAngleClamp0(double time, float previousAngle) const;

  engine::Ref<TraitPropActionPointSit> actionPoint;
  engine::Ref<engine::SceneObject> swingPart;  // turns about its x axis
  float l = 0.5f;                              // length of the pendulum in metres
  float maxAngle = 30;

 private:
  engine::Routine RunSwing();
  void Tilt(float angle);

  bool playing = false, swingMoving = false;
};
