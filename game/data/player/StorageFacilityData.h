#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

// A kind of facility, and how many of it are in store.
struct StorageFacilityItemData {
  std::int32_t RefID = 0;
  std::int32_t Count = 0;
  std::shared_ptr<Kivra::Blueprint::Facility> FacilityRef;
  // The land for which the facilities are in store.
  std::int32_t TownRef = 0;
};

// The facilities that the player owns but has not placed in the town.
class StorageFacilityData {
 public:
  // Return how many of these facilities are in store for the land `townRefID`, and for any land.
  std::int32_t GetCount(std::int32_t facilityRefID, std::int32_t townRefID) const;
  std::int32_t GetCount2(std::int32_t facilityRefID) const;

  engine::OrderedMap<std::int32_t, std::shared_ptr<StorageFacilityItemData>> Items;
  engine::Stamp ChangedAt;
  engine::ReactiveValue<std::int32_t> Capacity;
};
