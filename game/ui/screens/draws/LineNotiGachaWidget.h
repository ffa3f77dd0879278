#pragma once

#include "game/ui/screens/news/LineNotice.h"

#include <cstdint>
#include <string_view>

// A line with the news that another player has won a prize. During the player's own draw it waits until the box is
// open.
class LineNotiGachaWidget final : public LineNotice {
 public:
  static constexpr std::string_view kID = "Gacha/LineNotiGachaWidget";

  // Shows the latest news from the servers, unless it has been shown already.
  static void ShowNews();

  // `key` is that of a text with places for the winner's name and the prize. `id` is that of a CardBagContent.
  void SetGachaInfo(std::string_view key, std::string_view name, std::int32_t id);
};
