/*
 * Adds up frame times and hides the tooltip once they reach timeOut. With a timeOut of 1 and
 * frames of 0.4 seconds, that is the third frame, at 1.2.
 */
#include "game/ui/screens/placing/TimedTooltip.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"

static const engine::Declares<TimedTooltip, PopupBaseTooltip> declaredTimedTooltip("TimedTooltip", [](auto& type) {
  type.Field("timeOut", &TimedTooltip::timeOut);
});

void TimedTooltip::Open() {
  timer = 0;
  SetupViewTransform(object->At("Child"));
  Expand(nullptr);
}

void TimedTooltip::OnUpdateState() {
  timer += engine::Clock::DeltaTime();
  if (timer >= timeOut) HideTimerWidget();
}

void TimedTooltip::HideTimerWidget() {
  timer = 0;
  Hide();
}
