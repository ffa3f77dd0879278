/*
 * Builds the store of specialty makers from the server's list and looks up counts by id. An entry
 * whose design record is not found is logged and skipped.
 */
#include "game/data/player/StorageSpecialtyData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "schema/design/Specialty.h"
#include "schema/wire/Specialty.h"

StorageSpecialtyData::StorageSpecialtyData(const std::vector<std::shared_ptr<Kivra::SpecialtyItem>>& specialtyItems) {
  // An empty list leaves both stamps untouched.
  if (specialtyItems.empty()) return;
  const auto& table = *Designs().Specialty;
  for (const auto& item : specialtyItems) {
    auto id = item->SpecialtyRef();
    if (auto specialtyRef = table.Item(id)) {
      Items.Add(id, std::make_shared<StorageSpecialtyItemData>(
                        StorageSpecialtyItemData{id, item->ItemCount(), std::move(specialtyRef)}));
    } else {
      DCon::LogError("speicaltyRef is null: speicaltyRefID={0}", id);
    }
  }
  // The stamps follow the loop, so that whoever reacts to them finds the items complete.
  FxChangedAt.Touch();
  ChangedAt.Touch();
}

std::int32_t StorageSpecialtyData::GetCount(std::int32_t specialtyRefID) const {
  auto item = Items.Find(specialtyRefID);
  return item ? (*item)->Count : 0;
}
