#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

namespace engine {
class Renderer;
}

// The clock on a shop's wall, which counts down to the next goods.
class WallTimer final : public engine::Component {
 public:
  // `dueTime` is by the server's clock.
  void StartTimer(engine::DateTime dueTime);
  void UpdateDigits(int hour, int min, int sec);

  // The digits: a name with 1 is for the tens, with 0 for the units. The texture of each is a strip of the ten digits.
  engine::Ref<engine::Renderer> hour1, hour0, min1, min0, sec1, sec0;

 private:
  engine::Routine UpdateEverySec(engine::DateTime dueTime);
};
