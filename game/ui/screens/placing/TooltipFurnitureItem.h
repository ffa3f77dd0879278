#pragma once

#include "game/ui/screens/placing/TimedTooltip.h"

// Names a piece of furniture, with the points that it brings.
class TooltipFurnitureItem final : public TimedTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip Furniture Item";

  void UpdateView(std::int32_t refId, engine::SceneObject* target);
  // Beside a widget, and not in its usual place.
  void SetPos(engine::SceneObject* target);
  void OnUpdateView() override;

 private:
  std::int32_t refID = 0;
};
