/*
 * Builds the furniture store from the server's message and searches it by id or by type. Entries
 * without a design record are logged and left out.
 */
#include "game/data/player/StorageFurnitureData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "schema/design/Furniture.h"
#include "schema/wire/Furniture.h"

StorageFurnitureData::StorageFurnitureData(const std::shared_ptr<Kivra::FurnitureInfo>& furnitureInfo) {
  if (!furnitureInfo) return;
  const auto& table = *Designs().Furniture;
  for (const auto& item : furnitureInfo->FurnitureItemList()) {
    auto id = item->FurnitureRef();
    if (auto furnitureRef = table.Item(id)) {
      Items.Add(id, std::make_shared<StorageFurnitureItemData>(
                        StorageFurnitureItemData{id, item->ItemCount(), std::move(furnitureRef)}));
    } else {
      DCon::LogError("ItemRef is null: ItemRefID={0}", id);
    }
  }
}

std::int32_t StorageFurnitureData::FindItemByRefID(std::int32_t furnitureRefID) const {
  auto item = Items.Find(furnitureRefID);
  return item ? (*item)->Count : 0;
}

// Counts entries, not pieces: five pieces of one kind add 1 to the result. The appended pointers
// share their items with the store, so a change to one shows in both; Copy gives a separate item.
std::int32_t StorageFurnitureData::FindItemByType(Kivra::Blueprint::FurnitureType type,
                                                  std::vector<Item>* items) const {
  std::int32_t kinds = 0;
  for (const auto& [id, item] : Items) {
    // Items is public, so an entry may come without a design record; it matches no type.
    if (!item->FurnitureRef || item->FurnitureRef->Type() != type) continue;
    ++kinds;
    if (items) items->push_back(item);
  }
  return kinds;
}
