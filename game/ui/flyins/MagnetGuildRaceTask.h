#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/flyins/FlyInEffect.h"

// The card of a task of the guilds' race, on its way to a slot. Unlike a reward it does nothing by itself: its owner
// places it, gives it a target, has it pop up, and sends it off.
class MagnetGuildRaceTask final : public FlyInEffect {
 public:
  void UpdateView(std::int32_t orderRef);
  void PlayEffect() { StartRoutine(Play()); }

  engine::Ref<engine::SceneObject> targetObj, viewTransform;
  engine::Vector3 controlPointOffset1;  // towards which the curve sets out
  engine::Vector3 startPosition, cp1, targetPosition;

 private:
  engine::Routine PlayReady();
  engine::Routine Play();
};
