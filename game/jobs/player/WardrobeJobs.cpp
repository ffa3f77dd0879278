/*
 * Applies changes to the clothes in the bags and the cabinet, and notes which collections have
 * been rewarded. ChangeClothBag() and ChangeClothCabinet() each handle a single change, and the
 * routines for lists call them in a loop. Bags and cabinet share one record of clothes, which
 * RememberClothes() extends. The two collection jobs work alike: MarkRewarded() for each reward,
 * then one notice to observers at the end.
 */
#include "game/jobs/player/WardrobeJobs.h"

#include "game/data/DataManager.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/Lists.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Collection.h"
#include "schema/wire/Furniture.h"

#include <algorithm>

namespace Jobs {

// Ensure() creates the record when the first clothes arrive. New clothes are appended without a
// search for duplicates.
static void RememberClothes(MyAvatarData& me, const std::vector<std::int32_t>& clothes) {
  auto& known = Ensure(me.ClothRecord).ClothList();
  known.insert(known.end(), clothes.begin(), clothes.end());
}

static void MarkRewarded(std::vector<std::int32_t>& rewarded, std::int32_t collectionRef) {
  // Each collection is entered once, so a reward that is reported twice changes nothing the second
  // time.
  if (std::ranges::find(rewarded, collectionRef) == rewarded.end()) rewarded.push_back(collectionRef);
}

void ChangeClothBag(const Kivra::ClothBagChangeBase& change) {
  MyAvatarData& me = Me();
  if (const auto& capacity = change.ClothBagChangeCapacity()) {
    auto bag = FindBy(me.ClothBagList, &Kivra::ClothBag::ClothBagType, capacity->ClothBagType());
    // A new capacity arrives as a new ClothBagRef. The bag keeps its items, and a type of bag that
    // the player does not have is skipped.
    if (bag) bag->SetClothBagRef(capacity->NewClothBagRef());
  } else if (const auto& count = change.ClothBagChangeItemCount()) {
    DataHelper::ChangeClothBagItemCount(me, *count);
  } else if (const auto& record = change.ClothBagChangeRecordAdd()) {
    RememberClothes(me, record->AddClothList());
  }
}

void ChangeClothCabinet(const Kivra::ClothCabinetChangeBase& change) {
  using Item = Kivra::ClothCabinetItem;
  MyAvatarData& me = Me();
  if (const auto& count = change.ClothCabinetChangeItemCount()) {
    // The server sends the new total and not a difference. A total of 0 removes the entry, while a
    // total of 3 sets the entry to 3 and creates it first if it is missing.
    if (count->NewItemCount() == 0)
      return RemoveBy(me.ClothCabinetItemList, &Item::EquipmentRef, count->EquipmentRef());
    FindOrAdd(me.ClothCabinetItemList, &Item::EquipmentRef, &Item::SetEquipmentRef, count->EquipmentRef())
        ->SetItemCount(count->NewItemCount());
  } else if (const auto& record = change.ClothCabinetChangeRecordAdd()) {
    RememberClothes(me, record->AddClothList());
  }
}

engine::Routine ApplyClothBagItems(Changes<Kivra::ClothBagChangeBase> changes) {
  for (const auto& change : changes) ChangeClothBag(*change);
  co_return;
}

engine::Routine ApplyClothCabinetItems(Changes<Kivra::ClothCabinetChangeBase> changes) {
  for (const auto& change : changes) ChangeClothCabinet(*change);
  co_return;
}

engine::Routine ApplyClothCollectionChange(Changes<Kivra::ClothCollectionChangeBase> changes) {
  MyAvatarData& me = Me();
  for (const auto& change : changes) {
    const auto& rewarded = change->ClothCollectionChangeRewarded();
    // The collection is created only when there is a reward to enter, since Ensure() is not
    // reached otherwise.
    if (rewarded) MarkRewarded(Ensure(me.ClothCollection).RewardedList(), rewarded->CollectionRef());
  }
  me.ClothCollectionUpdatedAt.Touch();
  co_return;
}

engine::Routine ApplyFurnitureCollectionChange(Changes<Kivra::FurnitureCollectionChangeBase> changes) {
  MyAvatarData& me = Me();
  for (const auto& change : changes) {
    const auto& rewarded = change->FurnitureCollectionChangeRewarded();
    if (rewarded) MarkRewarded(Ensure(me.FurnitureCollection).RewardedList(), rewarded->CollectionRef());
  }
  me.FurnitureCollectionUpdatedAt.Touch();
  co_return;
}

}  // namespace Jobs
