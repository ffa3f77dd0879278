#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <string_view>

// Explains how cards are drawn. The text is in the template.
class TooltipGacha final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip Gacha";

  void Start() override;
  void OnSetupView() override;
};
