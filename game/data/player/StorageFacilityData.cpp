/*
 * Looks up stored facilities by id; an id has one entry, so its count for another land is 0.
 */
#include "game/data/player/StorageFacilityData.h"

std::int32_t StorageFacilityData::GetCount(std::int32_t facilityRefID, std::int32_t townRefID) const {
  auto item = Items.Find(facilityRefID);
  return item && (*item)->TownRef == townRefID ? (*item)->Count : 0;
}

std::int32_t StorageFacilityData::GetCount2(std::int32_t facilityRefID) const {
  auto item = Items.Find(facilityRefID);
  return item ? (*item)->Count : 0;
}
