#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

// Counts down the seconds until the lemur game begins. A touch turns the camera to the lemur.
class LemurGameCountdownWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "LemurGame Countdown Widget";

  void OnClick();

  void Start() override;
  void OnSetupView() override;
};
