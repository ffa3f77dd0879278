#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

// Shown while the player drags the square in which a master is to work. Its button cancels that.
class FarmRangeSelectWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "Master/FarmRangeSelectWidget";

  void Cancel();
  void Start() override;
};
