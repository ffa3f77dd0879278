#pragma once

#include "game/ui/framework/views/tooltips/TargetTooltip.h"

#include <cstdint>
#include <string>
#include <string_view>

// Shows the name of a guild in a race, beside its mark.
class TooltipGuildRaceItem final : public TargetTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip Guild Race Item";

  void UpdateView(std::int64_t guildID, const std::string& guildName, engine::SceneObject* mark);

  void OnUpdateView() override;

  std::int64_t GuildID = 0;

 private:
  engine::Routine SetHideTimer();

  std::string title_;
};
