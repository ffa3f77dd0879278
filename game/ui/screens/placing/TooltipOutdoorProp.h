#pragma once

#include "game/foundation/grid/InstanceID.h"
#include "game/ui/screens/placing/TimedTooltip.h"

// Shows the name of a touched ornament of the town and the points that it brings.
class TooltipOutdoorProp final : public TimedTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip Outdoor Prop";

  // Opens the tooltip at `target`. Closes it first if it is already open.
  static void ShowAt(std::int32_t refId, engine::SceneObject* target, IdentifierType type);

  void UpdateView(std::int32_t refId, engine::SceneObject* target, IdentifierType type);
  void OnUpdateView() override;

 private:
  IdentifierType idType{};
  std::int32_t refID = 0;
};
