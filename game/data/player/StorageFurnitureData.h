#pragma once

#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// Pieces of furniture of one kind.
struct StorageFurnitureItemData {
  std::int32_t RefID = 0;
  std::int32_t Count = 0;
  std::shared_ptr<Kivra::Blueprint::Furniture> FurnitureRef;

  std::shared_ptr<StorageFurnitureItemData> Copy() const { return std::make_shared<StorageFurnitureItemData>(*this); }
};

// The furniture that stands in none of the player's rooms.
class StorageFurnitureData {
 public:
  using Item = std::shared_ptr<StorageFurnitureItemData>;

  StorageFurnitureData() = default;
  explicit StorageFurnitureData(const std::shared_ptr<Kivra::FurnitureInfo>& furnitureInfo);

  // How many pieces there are of a kind.
  std::int32_t FindItemByRefID(std::int32_t furnitureRefID) const;
  // How many kinds there are of a type; they are added to the list, if one is given.
  std::int32_t FindItemByType(Kivra::Blueprint::FurnitureType type, std::vector<Item>* items = nullptr) const;

  engine::OrderedMap<std::int32_t, Item> Items;
  engine::Stamp RoomChangedAt;  // a room's walls or floor are done up anew
};
