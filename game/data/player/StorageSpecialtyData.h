#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// A kind of specialty maker, and how many of it the player has in storage.
struct StorageSpecialtyItemData {
  std::int32_t RefID = 0;
  std::int32_t Count = 0;
  std::shared_ptr<Kivra::Blueprint::Specialty> SpecialtyRef;
};

// The specialty makers that the player has in storage.
class StorageSpecialtyData {
 public:
  StorageSpecialtyData() = default;
  explicit StorageSpecialtyData(const std::vector<std::shared_ptr<Kivra::SpecialtyItem>>& specialtyItems);

  std::int32_t GetCount(std::int32_t specialtyRefID) const;

  engine::OrderedMap<std::int32_t, std::shared_ptr<StorageSpecialtyItemData>> Items;
  engine::Stamp ChangedAt, FxChangedAt;
};
