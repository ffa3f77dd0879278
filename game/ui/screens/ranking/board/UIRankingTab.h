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

// Whether the page has a wide list, which leaves no room for the player's fame beside it.
inline bool IsWide(UIRankingTab tab) { return tab >= UIRankingTab::DailyRanking; }
