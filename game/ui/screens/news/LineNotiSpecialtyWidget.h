#pragma once

#include "game/ui/screens/news/LineNotice.h"

#include <cstdint>
#include <string_view>

// Tells everyone in the town that a player has picked a speciality.
class LineNotiSpecialtyWidget final : public LineNotice {
 public:
  static constexpr std::string_view kID = "Line Noti Specialty Widget";

  void SetNotiInfo(std::string_view nickname, std::int32_t itemRef);
};
