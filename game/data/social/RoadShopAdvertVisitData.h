#pragma once

#include <cstdint>
#include <vector>

// The owners of the stalls that the player has visited through the advert paper.
class RoadShopAdvertVisitData {
 public:
  void AddToHistory(std::int64_t avatarID);

  std::vector<std::int64_t> VisitedIDs;
};
