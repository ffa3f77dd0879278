#pragma once

#include <cstdint>

// The pages of the rankings.
enum class UIRankingTab : std::int32_t {
  None = -1,
  Fame = 0,
  FameHall = 1,
  DailyRanking = 2,
  EncasementMonth = 3,
  EncasementAll = 4,
  prosperity = 5
};

// Those that leave no room beside the list for the player's fame.
inline bool IsWide(UIRankingTab tab) { return tab >= UIRankingTab::DailyRanking; }
