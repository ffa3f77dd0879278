#pragma once

#include "game/ui/framework/WidgetBase.h"

// Drops in when the player gains or loses one of the contest's first three places. (The beginning of it.)
class PondFishingRankToastWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Pond Fishing Rank Toast Widget";

  std::int32_t rank = 0;
  bool rankUp = false;
};
