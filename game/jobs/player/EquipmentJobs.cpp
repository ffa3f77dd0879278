#include "game/jobs/player/EquipmentJobs.h"

#include "game/data/DataManager.h"
#include "game/data/local/HostSaveData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/jobs/player/ProfileJobs.h"
#include "schema/wire/Equipment.h"

namespace Jobs {

static std::shared_ptr<Kivra::EquipItem> ItemOf(const std::shared_ptr<Kivra::EquipChange>& part) {
  return part ? part->EquipItem() : nullptr;
}

engine::Routine ApplyEquipmentChanged(Changes<Kivra::EquipChangeBase> changes) {
  auto equipment = DataManager::Instance().MyAvatar->Equipment;
  for (const auto& change : changes) {
    if (auto added = ItemOf(change->EquipAdd())) {
      equipment->AddEquipment(added);
      HostSaveDataManager::Instance().HostSaveData()->SetHasNewCollection(true);
    }
    if (auto removed = ItemOf(change->EquipDel())) equipment->RemoveEquipment(removed->Id());
    if (auto updated = ItemOf(change->EquipUpdate())) equipment->UpdateEquipment(*updated);
  }
  equipment->EquipmentChangedAt.Touch();
  ShareAppearanceWithResident();
  co_return;
}

engine::Routine ApplyEquipmentChipChanged(Changes<Kivra::EquipFragmentChangeBase> changes) {
  auto equipment = DataManager::Instance().MyAvatar->Equipment;
  for (const auto& change : changes) {
    const auto& chips = change->EquipFragmentChange();
    if (chips && chips->EquipFragmentItem()) equipment->EquipmentChipChange(chips->EquipFragmentItem());
  }
  equipment->EquipmentChipChangedAt.Touch();
  co_return;
}

}  // namespace Jobs
