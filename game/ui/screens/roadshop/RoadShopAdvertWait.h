#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "game/foundation/Action.h"

// Shows how long a stall has to wait before it may advertise again, with a button that costs crystals and ends the
// wait. The object has the children "Time" and "Crystal"; the latter is disabled while a request for the stall waits
// for its answer.
class RoadShopAdvertWait final : public engine::Component {
 public:
  // Whether the shown stall has no time left to wait.
  static bool IsOver();

  // Shows the time left and counts down. Restarts a countdown that is running. At the end it hides itself and then
  // calls `onOver`.
  void Begin(Core::Action<> onOver);
  void Hide();
  // Asks the servers to end the wait in return for crystals, and calls `onSkipped` if they do. Does nothing while
  // another request for the stall waits for its answer.
  void Skip(Core::Action<> onSkipped);

  void Awake() override;

 private:
  engine::Routine CalcTimeCrystal();

  Core::Action<> onOver_;
  engine::RoutineHandle counting;
};
