/*
 * Applies equipment and chip changes from the server to the player's data, and carries them over
 * to what depends on it. Within one change, the addition is handled before the removal and the
 * update. A removal also corrects the counts in the cloth bags. Dressing the workers, telling
 * observers and sharing the player's looks come after the loop, so they run once for the whole
 * list.
 */
#include "game/jobs/player/EquipmentJobs.h"

#include "game/characters/masters/Master.h"
#include "game/characters/masters/MasterManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/local/HostSaveData.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/jobs/Lists.h"
#include "game/jobs/player/ProfileJobs.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Equipment.h"

#include <algorithm>

namespace Jobs {

static std::shared_ptr<Kivra::EquipItem> ItemOf(const std::shared_ptr<Kivra::EquipChange>& part) {
  return part ? part->EquipItem() : nullptr;
}

// Also updates the cloth bags. They only count the pieces, and the server sends no change of them when a piece is sold.
static void RemovePiece(MyAvatarData& me, std::int64_t id) {
  // Fetched before the removal, because its Ref is needed afterwards to count the remaining pieces
  // of the same kind.
  auto gone = me.Equipment->FindEquipment(id);
  if (!gone) return;
  me.Equipment->RemoveEquipment(id);
  std::int32_t ref = gone->Data->Ref();
  auto left =
      static_cast<std::int32_t>(std::ranges::count_if(me.Equipment->GetEquipments(EquipmentSocket::All),
                                                      [ref](const auto& piece) { return piece->Data->Ref() == ref; }));
  for (const auto& bag : me.ClothBagList) {
    auto counted = FindBy(bag->ItemList(), &Kivra::ClothBagItem::EquipmentRef, ref);
    // The count can only go down here. With two pieces left, a bag that says 3 is set to 2, and a
    // bag that says 1 keeps its 1.
    if (counted) counted->SetItemCount(std::min(counted->ItemCount(), left));
    // With no piece left, the whole entry goes instead of staying with a count of 0.
    if (left == 0) RemoveBy(bag->ItemList(), &Kivra::ClothBagItem::EquipmentRef, ref);
  }
}

// Shows new equipment on the hired workers who wear it.
static void DressMasters(const MyAvatarData& me) {
  if (!me.MasterData) return;
  for (const auto& master : me.MasterData->List) {
    // Kept for comparison, so that workers whose outfit stays the same are neither dressed again
    // nor reported as changed.
    const auto before = master->Appearence->Outfit;
    master->UpdateAppearence();
    if (master->Appearence->Outfit == before) continue;
    // FindMaster() may find no body to dress. ChangedAt is touched all the same, because the data
    // has changed.
    if (Master* body = MasterManager::Instance().FindMaster(master->MasterID())) body->ApplyOutfit();
    master->ChangedAt.Touch();
  }
}

engine::Routine ApplyEquipmentChanged(Changes<Kivra::EquipChangeBase> changes) {
  MyAvatarData& me = Me();
  auto equipment = me.Equipment;
  bool hasNew = false;
  for (const auto& change : changes) {
    if (auto added = ItemOf(change->EquipAdd())) {
      equipment->AddEquipment(added);
      hasNew = true;
    }
    if (auto removed = ItemOf(change->EquipDel())) RemovePiece(me, removed->Id());
    if (auto updated = ItemOf(change->EquipUpdate())) equipment->UpdateEquipment(*updated);
  }
  // Called once for all changes, because it waits for the disk.
  if (hasNew) HostSaveDataManager::Instance().HostSaveData()->SetHasNewCollection(true);
  DressMasters(me);
  equipment->EquipmentChangedAt.Touch();
  ShareAppearance();
  co_return;
}

engine::Routine ApplyEquipmentChipChanged(Changes<Kivra::EquipFragmentChangeBase> changes) {
  auto equipment = Me().Equipment;
  for (const auto& change : changes) {
    const auto& chips = change->EquipFragmentChange();
    if (chips && chips->EquipFragmentItem()) equipment->EquipmentChipChange(chips->EquipFragmentItem());
  }
  equipment->EquipmentChipChangedAt.Touch();
  co_return;
}

}  // namespace Jobs
