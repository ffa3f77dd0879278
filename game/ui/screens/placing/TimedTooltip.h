#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

// Goes by itself so long after it has popped up. Each showing begins the time anew.
class TimedTooltip : public PopupBaseTooltip {
 public:
  void OnUpdateState() override;
  void HideTimerWidget();

  float timeOut = 1;  // seconds

 protected:
  // For UpdateView, when it has stored what is to be shown.
  void Open();

 private:
  float timer = 0;
};
