#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>
#include <string_view>

// Tells of a prize that somebody has won, in one line at the top. It goes by itself.
class LineNotiGachaWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "Gacha/LineNotiGachaWidget";

  // What the servers have told last, unless it has been shown.
  static void ShowNews();

  // The message has places for the winner and for the prize, which goes by its number in the card bag.
  void SetGachaInfo(std::string_view key, std::string_view name, std::int32_t id);

  void Start() override;

 private:
  engine::Routine Stay();
};
