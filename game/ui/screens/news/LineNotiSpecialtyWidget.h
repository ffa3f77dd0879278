#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>
#include <string_view>

// Tells the town that somebody has made a speciality. (The beginning of it.)
class LineNotiSpecialtyWidget final : public PopupBaseTooltip {
 public:
  void SetNotiInfo(std::string_view nickname, std::int32_t itemRef);
};
