#pragma once

#include "game/ui/screens/news/LineNotice.h"

#include <cstdint>
#include <string_view>

// Tells of a prize that somebody has won, once the player has put away their own.
class LineNotiGachaWidget final : public LineNotice {
 public:
  static constexpr std::string_view kID = "Gacha/LineNotiGachaWidget";

  // What the servers have told last, unless it has been shown.
  static void ShowNews();

  // The message has places for the winner and for the prize, which goes by its number in the card bag.
  void SetGachaInfo(std::string_view key, std::string_view name, std::int32_t id);
};
