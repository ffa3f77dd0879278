#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

// Facilities of one kind.
struct StorageFacilityItemData {
  std::int32_t RefID = 0;
  std::int32_t Count = 0;
  std::shared_ptr<Kivra::Blueprint::Facility> FacilityRef;
  // The land in whose storage they are.
  std::int32_t TownRef = 0;
};

// The facilities that wait to be placed in the town.
class StorageFacilityData {
 public:
  // How many can be placed on one land, and at all.
  std::int32_t GetCount(std::int32_t facilityRefID, std::int32_t townRefID) const;
  std::int32_t GetCount2(std::int32_t facilityRefID) const;

  engine::OrderedMap<std::int32_t, std::shared_ptr<StorageFacilityItemData>> Items;
  engine::Stamp ChangedAt;
  engine::ReactiveValue<std::int32_t> Capacity;
};
