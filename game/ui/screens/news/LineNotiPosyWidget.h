#pragma once

#include "game/ui/screens/news/LineNotice.h"

#include <cstdint>
#include <string_view>

// Tells everyone in the town that a player has given roses to another. The message about a big gift stays longer.
class LineNotiPosyWidget final : public LineNotice {
 public:
  static constexpr std::string_view kID = "Line Noti Posy Widget";

  void SetPosyInfo(std::string_view sender, std::string_view receiver, std::int32_t ticketRef, std::int32_t newCount);

  std::int32_t count = 0;
};
