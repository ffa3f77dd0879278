#pragma once

#include "game/ui/screens/placing/TimedTooltip.h"

// Shows the name of a piece of furniture and the points that it brings.
class TooltipFurnitureItem final : public TimedTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip Furniture Item";

  void UpdateView(std::int32_t refId, engine::SceneObject* target);
  // Places the tooltip beside `target` instead of in its usual place.
  void SetPos(engine::SceneObject* target);
  void OnUpdateView() override;

 private:
  std::int32_t refID = 0;
};
