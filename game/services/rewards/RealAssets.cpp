/*
 * Writes what the player owns from lists of changes, with one Apply function for each kind of
 * goods. The lists are walked in order, so for money, experience and level a later entry overrides
 * an earlier one. These values are set to the new totals in the entries, while the Enqueue
 * functions take the deltas for the HUD. Level-ups go through ReachLevel() and clothes through
 * MarkAsNew(). The player's data must be present before the calls, as nearly all of them write
 * through Me().
 */
#include "engine/platform/log/Log.h"
#include "game/core/AdjustUtilities.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/local/HostSaveData.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/EquipmentSocket.h"
#include "game/jobs/Lists.h"
#include "game/jobs/player/WardrobeJobs.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/screens/invitation/InvitationCodeLogic.h"
#include "schema/design/Clothing.h"
#include "schema/design/Level.h"
#include "schema/wire/Artifact.h"
#include "schema/wire/Barn.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Furniture.h"
#include "schema/wire/Level.h"
#include "schema/wire/Money.h"
#include "schema/wire/Silo.h"
#include "schema/wire/Specialty.h"
#include "schema/wire/Ticket.h"

#include <algorithm>

// Applies the changes in a server's answer to what the player really has.

namespace {

void Append(std::vector<std::int32_t>& list, const std::vector<std::int32_t>& more) {
  list.insert(list.end(), more.begin(), more.end());
}

void ReachLevel(const Kivra::AvatarLevelChangeLevel& change) {
  DataManager& data = DataManager::Instance();
  MyAvatarData& me = Me();
  // Set first, because the steps below read me.Level.
  me.Level = change.NewLevel();
  if (me.Level == 13) AdjustUtilities::RecordReachLevel13();
  if (me.Level == 5) AdjustUtilities::RecordReachLevel5();
  InvitationCodeLogic::CheckLevelAndRecordStartTime(me.Level);
  me.Stat->SetExp(change.NewExp());
  if (auto row = Designs().UserLevel->Item(change.NewLevel())) me.Stat->MaxExp = row->Exp();
  // The resident is updated only while the player's home town is the current one. In another town
  // data.Resident keeps its level.
  if (data.Town && data.Resident && data.Town->ID == me.HomeTownID) data.Resident->Level = me.Level;
}

// Marks the clothes as new in the wardrobe until the player has looked at them.
void MarkAsNew(std::int32_t equipmentRef, std::int64_t newCount) {
  using Key = PlayerLocalData::Key;
  // Each socket has its own list. Equipment for any other socket matches no row and is not marked.
  constexpr std::pair<EquipmentSocket, Key> kLists[] = {{EquipmentSocket::Body, Key::List_NewBodyCloth},
                                                        {EquipmentSocket::HeadAcc, Key::List_NewHeadAcc},
                                                        {EquipmentSocket::BodyAcc, Key::List_NewBodyAcc}};
  auto equipment = Designs().Equipment->Item(equipmentRef);
  // A count of 0 means that none are left, so there is nothing to mark.
  if (!equipment || newCount <= 0) return;
  PlayerLocalData& local = *DataManager::Instance().Local;
  for (auto [socket, key] : kLists) {
    if (socket != EquipmentExtensionMethods::GetSocket(*equipment)) continue;
    auto list = local.GetList<std::int32_t>(key);
    // An id is listed once, however many pieces arrive: a list of 7 and 9 stays as it is when 9
    // comes again.
    if (std::ranges::find(list, equipmentRef) == list.end()) list.push_back(equipmentRef);
    local.SetList(key, list);
  }
}

}  // namespace

// Totals are written, not deltas: applying NewCoin 120 twice still sets 120.
void AssetChangesetManager::ApplyMoney(const List<Kivra::AvatarMoneyChangeBase>& list) {
  AvatarMoneyData& money = *Me().Money;
  for (const auto& change : list) {
    if (const auto& coin = change->AvatarMoneyChangeCoin()) {
      money.SetCoin(coin->NewCoin());
    } else if (const auto& crystal = change->AvatarMoneyChangeCrystal()) {
      money.SetCrystal(crystal->NewCrystal());
    } else if (const auto& heart = change->AvatarMoneyChangeHeart()) {
      money.SetHeart(heart->NewHeart());
    }
    // Checked apart from the chain above, so an entry that carries both a crystal total and a free
    // or paid part updates each of them.
    if (const auto& free = change->AvatarMoneyChangeFreeCrystal()) money.SetFreeCrystal(free->NewCrystal());
    if (const auto& paid = change->AvatarMoneyChangePayCrystal()) money.SetPayCrystal(paid->NewCrystal());
  }
}

// The order of the entries matters: experience 90 followed by level 5 with NewExp 10 ends at 10,
// while the reverse order would end at 90.
void AssetChangesetManager::ApplyLevel(const List<Kivra::AvatarLevelChangeBase>& list) {
  for (const auto& change : list) {
    if (const auto& level = change->AvatarLevelChangeLevel()) {
      ReachLevel(*level);
    } else if (const auto& exp = change->AvatarLevelChangeExp()) {
      Me().Stat->SetExp(exp->NewExp());
    }
  }
}

void AssetChangesetManager::ApplySilo(const List<Kivra::SiloChangeBase>& list) {
  // Returns before the touch below, so an empty list does not report a renewal.
  if (list.empty()) return;
  for (const auto& change : list) {
    if (const auto& count = change->SiloItemChangeCount()) {
      DataHelper::ChangeSiloCount(Me(), *count);
    } else if (const auto& capacity = change->SiloChangeCapacity()) {
      Me().Seed->SetWareHouseRef(capacity->SiloWareHouseRef());
      Me().Seed->SetCapacity(capacity->SiloCapacity());
    }
  }
  // Touched once after the loop, so that whoever reacts finds the whole list applied. Silo and
  // barn share this one signal.
  StorageStuffData::StoresRenewedAt.Touch();
}

// Works like ApplySilo(), but the warehouse and capacity belong to Stuff instead of Seed.
void AssetChangesetManager::ApplyBarn(const List<Kivra::BarnChangeBase>& list) {
  if (list.empty()) return;
  for (const auto& change : list) {
    if (const auto& count = change->BarnItemChangeCount()) {
      DataHelper::ChangeBarnCount(Me(), *count);
    } else if (const auto& capacity = change->BarnChangeCapacity()) {
      Me().Stuff->SetWareHouseRef(capacity->BarnWareHouseRef());
      Me().Stuff->SetCapacity(capacity->BarnCapacity());
    }
  }
  StorageStuffData::StoresRenewedAt.Touch();
}

void AssetChangesetManager::ApplyClothBag(const List<Kivra::ClothBagChangeBase>& list) {
  for (const auto& change : list) {
    // Only an entry with an item count can mark clothes as new, but the bag gets every entry.
    if (const auto& count = change->ClothBagChangeItemCount()) MarkAsNew(count->EquipmentRef(), count->NewItemCount());
    Jobs::ChangeClothBag(*change);
  }
}

void AssetChangesetManager::ApplyClosetCabinet(const List<Kivra::ClothCabinetChangeBase>& list) {
  for (const auto& change : list) {
    if (const auto& count = change->ClothCabinetChangeItemCount())
      MarkAsNew(count->EquipmentRef(), count->NewItemCount());
    Jobs::ChangeClothCabinet(*change);
  }
}

void AssetChangesetManager::ApplyFurniture(const List<Kivra::FurnitureChangeBase>& list) {
  if (list.empty()) return;
  for (const auto& change : list) {
    if (const auto& count = change->FurnitureItemChangeCount()) {
      DataHelper::ChangeFurnitureCount(Me(), *count);
    } else if (const auto& record = change->FurnitureChangeRecordAdd()) {
      // Extends the record by the added ids and keeps those already there; duplicates are not
      // filtered out.
      Append(Jobs::Ensure(Me().FurnitureRecord).FurnitureList(), record->AddFurnitureList());
    }
  }
  // Reached by any list with entries, whether they change counts or add records.
  HostSaveDataManager::Instance().HostSaveData()->SetHasNewCollection(true);
}

// Counts and records come as separate entries: a count is changed by its entry, while the record
// is only added to.
void AssetChangesetManager::ApplyArtifact(const List<Kivra::ArtifactChangeBase>& list) {
  for (const auto& change : list) {
    if (const auto& count = change->ArtifactItemChangeCount()) {
      DataHelper::ChangeArtifactCount(Me(), *count);
    } else if (const auto& record = change->ArtifactChangeRecordAdd()) {
      Append(Jobs::Ensure(Me().ArtifactRecord).ArtifactList(), record->AddArtifactList());
    }
  }
}

// Only the real count changes here. ApplyFX() signals the HUD through FxChangedAt when the queued
// change lands.
void AssetChangesetManager::ApplyTicket(const List<Kivra::TicketChangeBase>& list) {
  for (const auto& change : list) {
    if (const auto& count = change->TicketItemChangeCount()) DataHelper::ChangeTicketCount(Me(), *count);
  }
}

void AssetChangesetManager::ApplySpecialty(const List<Kivra::SpecialtyChangeBase>& list) {
  for (const auto& change : list) {
    if (const auto& count = change->SpecialtyItemChangeCount()) DataHelper::ChangeSpecialtyCount(Me(), *count);
  }
}

// Passes each entry on whole, without choosing a part of it.
void AssetChangesetManager::ApplyavatarActBuilding(const List<Kivra::AvatarActBuildingChangeBase>& list) {
  for (const auto& change : list) DataManager::Instance().WorShipStatueSaveData->AddAvatarActBuilding(*change);
}
