/*
 * Records each stall owner once, in the order of the first visits.
 */
#include "game/data/social/RoadShopAdvertVisitData.h"

#include <algorithm>

void RoadShopAdvertVisitData::AddToHistory(std::int64_t avatarID) {
  if (std::ranges::find(VisitedIDs, avatarID) == VisitedIDs.end()) VisitedIDs.push_back(avatarID);
}
