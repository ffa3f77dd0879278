#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

// Counts the seconds until the first gem. A touch shows the lemur.
class LemurGameCountdownWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "LemurGame Countdown Widget";

  void OnClick();

  void Start() override;
  void OnSetupView() override;
};
