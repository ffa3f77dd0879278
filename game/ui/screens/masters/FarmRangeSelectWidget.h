#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

// The way out, while the player drags the square in which a master is to work.
class FarmRangeSelectWidget final : public PopupBaseTooltip {
 public:
  void Cancel();
  void Start() override;
};
