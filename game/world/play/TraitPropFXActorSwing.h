#pragma once

#include "game/world/play/TraitPropActionPointSit.h"
#include "game/world/play/TraitPropFX.h"

// A seat that swings like a pendulum while somebody sits on it.
class TraitPropFXActorSwing final : public TraitPropFX {
 public:
  void Play() override;
  // It finishes its half swing, and tells the other effects when it is at rest.
  void Stop() override { playing = false; }
  void OnDisable() override;
  // Nobody gets up while it does.
  bool IsSwingMove() const { return swingMoving; }

  float GetSwingAngle(double time) const;
  // 0 once it has passed the middle.
  float GetSwingAngleClamp0(double time, float previousAngle) const;

  engine::Ref<TraitPropActionPointSit> actionPoint;
  engine::Ref<engine::SceneObject> swingPart;  // turns about its x axis
  float l = 0.5f;                              // the pendulum's length
  float maxAngle = 30;

 private:
  engine::Routine RunSwing();
  void Tilt(float angle);

  bool playing = false, swingMoving = false;
};
