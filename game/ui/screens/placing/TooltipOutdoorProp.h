#pragma once

#include "game/foundation/grid/InstanceID.h"
#include "game/ui/screens/placing/TimedTooltip.h"

// Names an ornament of the town that was touched, with the points that it brings.
class TooltipOutdoorProp final : public TimedTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip Outdoor Prop";

  // In the place of one that is open.
  static void ShowAt(std::int32_t refId, engine::SceneObject* target, IdentifierType type);

  void UpdateView(std::int32_t refId, engine::SceneObject* target, IdentifierType type);
  void OnUpdateView() override;

 private:
  IdentifierType idType{};
  std::int32_t refID = 0;
};
