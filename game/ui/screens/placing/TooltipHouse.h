#pragma once

#include "game/ui/screens/placing/TimedTooltip.h"

// Counts the player's prosperity up or down when a piece has been put into the house or taken out.
class TooltipHouse final : public TimedTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip House";

  // From what it was before.
  void UpdateView(std::int32_t before);
  void OnUpdateView() override;
  void OnUpdateState() override;

 private:
  void UpdatePoint(std::int32_t targetPoint);
  void ShowPoint();

  double beforePoint = 0;  // what is shown
  std::int32_t afterPoint = 0;
};
