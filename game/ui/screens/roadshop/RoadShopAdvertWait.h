#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "game/foundation/Action.h"

// The time for which a stall may not advertise again, with the button that ends it for crystals. It has a "Time" and a
// "Crystal", which is off while a request of the stall is under way.
class RoadShopAdvertWait final : public engine::Component {
 public:
  // Of the stall that is shown.
  static bool IsOver();

  // Shows itself, and counts down; anew when it does so already. In the end it hides itself first.
  void Begin(Core::Action<> onOver);
  void Hide();
  // Nothing while the stall is busy. Who has too few crystals hears of it at the counter.
  void Skip(Core::Action<> onSkipped);

  void Awake() override;

 private:
  engine::Routine CalcTimeCrystal();

  Core::Action<> onOver_;
  engine::RoutineHandle counting;
};
