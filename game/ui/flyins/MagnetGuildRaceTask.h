#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/flyins/FlyInEffect.h"

// The card of a guild race task, which flies to a slot. Unlike a reward it does nothing by itself: its owner places it,
// gives it a target, lets it pop up with UpdateView() and starts the flight with PlayEffect().
class MagnetGuildRaceTask final : public FlyInEffect {
 public:
  void UpdateView(std::int32_t orderRef);
  void PlayEffect() { StartRoutine(Play()); }

  engine::Ref<engine::SceneObject> targetObj, viewTransform;
  engine::Vector3 controlPointOffset1;  // control point of the curve, relative to the start
  engine::Vector3 startPosition, cp1, targetPosition;

 private:
  engine::Routine PlayReady();
  engine::Routine Play();
};
