#pragma once

#include "game/ui/screens/placing/TimedTooltip.h"

// Shows how the player's prosperity rises or falls after a piece of furniture was put into the house or taken out.
class TooltipHouse final : public TimedTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip House";

  // `before` is the prosperity before the change.
  void UpdateView(std::int32_t before);
  void OnUpdateView() override;
  void OnUpdateState() override;

 private:
  void UpdatePoint(std::int32_t targetPoint);
  void ShowPoint();

  double beforePoint = 0;  // the number that is shown, which moves towards afterPoint
  std::int32_t afterPoint = 0;
};
