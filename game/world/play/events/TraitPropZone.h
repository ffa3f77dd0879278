#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

// A dance floor: an avatar who comes to a halt on it within a few seconds does a dance. Peers are not told.
class TraitPropZone final : public engine::Component {
 public:
  void Enter();
  // Who has left is not found any more.
  void Exit() {}
  void OnDisable() override;

  int MaxTry = 5;  // after the first

 private:
  engine::Routine KeepTrying();
  bool TryDance();

  int tryCount = 0;
  engine::RoutineHandle trying_;
};
