#pragma once

#include "game/ui/framework/views/tooltips/TargetTooltip.h"

#include <string>

// Tells what an entry of a collection is, and whether the player has collected it.
class TooltipCollection final : public TargetTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip Collection";

  void UpdateView(engine::SceneObject* newTarget, std::string newTitle, bool collected);

  void OnUpdateView() override;

 private:
  std::string title;
  bool isCollected = false;
};
