#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

// A tooltip that closes by itself after `timeOut` seconds. Opening it again restarts the time.
class TimedTooltip : public PopupBaseTooltip {
 public:
  void OnUpdateState() override;
  void HideTimerWidget();

  float timeOut = 1;  // seconds

 protected:
  // Opens the tooltip. Called by the subclasses' UpdateView() after they have stored what to show.
  void Open();

 private:
  float timer = 0;
};
