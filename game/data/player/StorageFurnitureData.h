#pragma once

#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// A kind of furniture, and how many pieces of it are in store.
struct StorageFurnitureItemData {
  std::int32_t RefID = 0;
  std::int32_t Count = 0;
  std::shared_ptr<Kivra::Blueprint::Furniture> FurnitureRef;

  std::shared_ptr<StorageFurnitureItemData> Copy() const { return std::make_shared<StorageFurnitureItemData>(*this); }
};

// The furniture that the player owns but has not placed in a room.
class StorageFurnitureData {
 public:
  using Item = std::shared_ptr<StorageFurnitureItemData>;

  StorageFurnitureData() = default;
  explicit StorageFurnitureData(const std::shared_ptr<Kivra::FurnitureInfo>& furnitureInfo);

  // Returns the number of pieces of this kind.
  std::int32_t FindItemByRefID(std::int32_t furnitureRefID) const;
  // Returns how many kinds of furniture of this type are in store. Also appends them to `items`, unless it is nullptr.
  std::int32_t FindItemByType(Kivra::Blueprint::FurnitureType type, std::vector<Item>* items = nullptr) const;

  engine::OrderedMap<std::int32_t, Item> Items;
  engine::Stamp RoomChangedAt;  // when the walls or the floor of a room were changed
};
