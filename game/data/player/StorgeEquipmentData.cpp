/*
 * Keeps the player's equipment and chips, each wire item paired with its row in the design tables,
 * and answers lookups by slot, ID and owner. Items arrive in bulk through the Init methods or one
 * at a time, and both ways end in the same Add methods, which drop items without a design row. The
 * filters and the prosperity sum therefore dereference the design pointers unchecked. Returned
 * lists are new vectors that share their entries with the store, so a later change of owner or
 * count shows in them too. No method here touches the two ChangedAt stamps.
 */
#include "game/data/player/StorgeEquipmentData.h"

#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/foundation/containers/FindBy.h"
#include "schema/design/Clothing.h"
#include "schema/wire/Equipment.h"

#include <algorithm>

using Kivra::EquipOwner;

// Data is declared before EquipmentRef, so it is initialised first and the lookup can read Data
// after the parameter has been moved from. Swapping the two members in the class would break this.
EquipmentData::EquipmentData(std::shared_ptr<Kivra::EquipItem> data)
    : Data(std::move(data)), EquipmentRef(Designs().Equipment->Item(Data->Ref())) {
  // Without a design row, Socket stays Undefined.
  if (EquipmentRef) Socket = EquipmentExtensionMethods::GetSocket(*EquipmentRef);
}

std::int64_t EquipmentData::ID() const { return Data->Id(); }

// Two lookups in a row: the chip's own row, then the equipment it names. If either fails,
// TargetEquipmentRef stays null.
EquipmentChipData::EquipmentChipData(std::shared_ptr<Kivra::EquipFragmentItem> data) : Data(std::move(data)) {
  const auto& tables = Designs();
  EquipmentChipRef = tables.EquipmentFragment->Item(Data->Ref());
  if (EquipmentChipRef) TargetEquipmentRef = tables.Equipment->Item(EquipmentChipRef->EquipID());
}

std::int32_t EquipmentChipData::RefID() const { return Data->Ref(); }

// Appends to the pieces already held and does not look for IDs that are there already.
void StorgeEquipmentData::InitEquipment(const std::shared_ptr<Kivra::EquipInfo>& equipInfo) {
  if (!equipInfo) return;
  equipments.reserve(equipments.size() + equipInfo->equipList().size());
  for (const auto& item : equipInfo->equipList()) AddEquipment(item);
}

void StorgeEquipmentData::InitEquipmentChip(const std::shared_ptr<Kivra::EquipFragmentInfo>& equipFragmentInfo) {
  if (!equipFragmentInfo) return;
  for (const auto& item : equipFragmentInfo->ItemList()) AddEquipmentChip(item);
}

// Equipment that is missing in the design tables is ignored, because it can be neither worn nor shown.
void StorgeEquipmentData::AddEquipment(std::shared_ptr<Kivra::EquipItem> item) {
  auto equipment = std::make_shared<EquipmentData>(std::move(item));
  // The row is only known once the entry exists, since its constructor does the lookup. By then
  // `item` has been moved from, so the error below reads the reference from the entry.
  if (equipment->EquipmentRef) {
    equipments.push_back(std::move(equipment));
  } else {
    DCon::LogError("EquipmentRef is null: EquipmentRefID={0}", equipment->Data->Ref());
  }
}

void StorgeEquipmentData::AddEquipmentChip(std::shared_ptr<Kivra::EquipFragmentItem> item) {
  auto chip = std::make_shared<EquipmentChipData>(std::move(item));
  // Testing the target covers both failures, a missing chip row and a missing equipment row.
  // TargetSocket relies on it being set.
  if (chip->TargetEquipmentRef) {
    equipmentChips_.push_back(std::move(chip));
  } else {
    DCon::LogError("EquipmentChipRef is null: EquipmentChipRefID={0}", chip->RefID());
  }
}

// Copies the shared pointers whose object meets the condition, in their stored order.
template <class List, class Condition>
static List Those(const List& list, Condition condition) {
  List found;
  std::copy_if(list.begin(), list.end(), std::back_inserter(found), [&](const auto& item) { return condition(*item); });
  return found;
}

static EquipmentSocket TargetSocket(const EquipmentChipData& chip) {
  return EquipmentExtensionMethods::GetSocket(*chip.TargetEquipmentRef);
}

StorgeEquipmentData::List<EquipmentData> StorgeEquipmentData::GetEquipments(EquipmentSocket socket) const {
  if (socket == EquipmentSocket::All) return equipments;
  return Those(equipments, [&](const auto& equipment) { return equipment.IsContains(socket); });
}

StorgeEquipmentData::List<EquipmentChipData> StorgeEquipmentData::GetEquipmentChips(EquipmentSocket socket) const {
  if (socket == EquipmentSocket::All) return equipmentChips_;
  // The same subset test as IsContains, applied to the equipment that the chip is for. If that
  // fills slot bits 011, the chip matches 001 and 011, but not 100 or 101.
  return Those(equipmentChips_, [&](const auto& chip) { return (TargetSocket(chip) & socket) == socket; });
}

StorgeEquipmentData::List<EquipmentData> StorgeEquipmentData::GetEquipmentsBySetParts(EquipmentSocket socket) const {
  if (socket != EquipmentSocket::Body) return equipments;
  return Those(equipments,
               [](const auto& equipment) { return EquipmentExtensionMethods::IsSetParts(equipment.Socket); });
}

StorgeEquipmentData::List<EquipmentChipData> StorgeEquipmentData::GetEquipmentChipsBySetParts(
    EquipmentSocket socket) const {
  if (socket != EquipmentSocket::Body) return equipmentChips_;
  return Those(equipmentChips_,
               [](const auto& chip) { return EquipmentExtensionMethods::IsSetParts(TargetSocket(chip)); });
}

std::shared_ptr<EquipmentData> StorgeEquipmentData::FindEquipment(std::int64_t id) const {
  return FindBy(equipments, &EquipmentData::ID, id);
}

// Erases by comparing pointers. The list never holds a null entry, so a lookup that finds nothing
// removes nothing.
void StorgeEquipmentData::RemoveEquipment(std::int64_t id) { std::erase(equipments, FindEquipment(id)); }

// Takes over only the owner and the owner's ID; other differences in `item` are ignored, and so is
// an unknown ID.
void StorgeEquipmentData::UpdateEquipment(const Kivra::EquipItem& item) {
  auto equipment = FindEquipment(item.Id());
  if (!equipment) return;
  equipment->Data->SetOwner(item.Owner());
  equipment->Data->SetOwnerId(item.OwnerId());
}

std::shared_ptr<EquipmentChipData> StorgeEquipmentData::FindEquipmentChip(std::int32_t refID) const {
  return FindBy(equipmentChips_, &EquipmentChipData::RefID, refID);
}

void StorgeEquipmentData::EquipmentChipChange(std::shared_ptr<Kivra::EquipFragmentItem> item) {
  if (auto chip = FindEquipmentChip(item->Ref())) {
    // The new count replaces the old one: with 5 chips held, an item with a count of 8 leaves 8,
    // not 13. A count of 0 keeps the entry in the list.
    chip->Data->SetCount(item->Count());
  } else {
    AddEquipmentChip(std::move(item));
  }
}

StorgeEquipmentData::List<EquipmentData> StorgeEquipmentData::GetMyEquipments() const {
  return Those(equipments, [](const auto& equipment) { return equipment.Data->Owner() == EquipOwner::Player; });
}

StorgeEquipmentData::List<EquipmentData> StorgeEquipmentData::GetMasterEquipments(std::int64_t masterID) const {
  return Those(equipments, [&](const auto& equipment) {
    // Both parts must match, so a piece with owner ID 7 whose owner is the player is not returned
    // for master 7.
    return equipment.Data->Owner() == EquipOwner::Master && equipment.Data->OwnerId() == masterID;
  });
}

std::int32_t StorgeEquipmentData::GetEquipmentProsperity() const {
  std::int32_t prosperity = 0;
  auto add = [&](const List<EquipmentData>& worn) {
    for (const auto& equipment : worn) prosperity += equipment->EquipmentRef->Prosperity();
  };
  const auto& avatar = DataManager::Instance().MyAvatar;
  // If either is absent, the sum covers just the player's own pieces. Equipment of a master who is
  // not in this list adds nothing.
  if (avatar && avatar->MasterData) {
    for (const auto& master : avatar->MasterData->List) add(GetMasterEquipments(master->MasterID()));
  }
  add(GetMyEquipments());
  return prosperity;
}
