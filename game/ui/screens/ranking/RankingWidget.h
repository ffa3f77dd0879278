#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

enum class UIRankingTab : std::int32_t {
  None = -1,
  Fame = 0,
  FameHall = 1,
  DailyRanking = 2,
  EncasementMonth = 3,
  EncasementAll = 4,
  prosperity = 5
};

// Who is the best at something. (The beginning of it.)
class RankingWidget final : public PopupBaseType1 {
 public:
  void ShowRankingOfType(UIRankingTab tab);
  void SetFameRankingMode();
};
