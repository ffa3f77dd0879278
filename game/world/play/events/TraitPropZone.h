#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

// A dance floor. In the first seconds after somebody has entered, an avatar who stands still on it begins to dance. The
// other players' clients are not told.
class TraitPropZone final : public engine::Component {
 public:
  void Enter();
  // Does nothing, because avatars who have left are no longer found on the floor.
  void Exit() {}
  void OnDisable() override;

  int MaxTry = 5;  // further tries after the first one

 private:
  engine::Routine KeepTrying();
  bool TryDance();

  int tryCount = 0;
  engine::RoutineHandle trying_;
};
