#pragma once

#include <cstdint>
#include <vector>

// Whose road shops the player has found through the advert paper.
class RoadShopAdvertVisitData {
 public:
  void AddToHistory(std::int64_t avatarID);

  std::vector<std::int64_t> VisitedIDs;
};
