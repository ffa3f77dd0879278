/*
 * Keeps the worn pieces in Outfit and derives from them the mask of hidden sockets. Pieces go on
 * through SetEquipment(), which first takes off those that overlap, and each change ends in
 * UpdateVisible(). The queries rely on that mask, so code that edits Outfit directly has to call
 * UpdateVisible() afterwards.
 */
#include "game/data/town/CharacterAppearenceData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/FindBy.h"
#include "schema/design/Clothing.h"
#include "schema/wire/AvatarRegistration.h"

#include <algorithm>

using EquipmentExtensionMethods::GetSocket;

void CharacterAppearenceData::Initialize() { ClearEquipments(); }

// The pieces are shared with the source, not cloned; only the list of pointers is copied.
void CharacterAppearenceData::CopyFrom(const CharacterAppearenceData& appearenceData) { *this = appearenceData; }

void CharacterAppearenceData::CopyFrom(Kivra::Blueprint::Gender gender, const Kivra::AvatarOutfit& outfitData) {
  Initialize();
  Gender = gender;
  HairColorRefID = outfitData.HairColorRef();
  SkinColorRefID = outfitData.SkinColorRef();
  // The order counts: if two pieces in the list share a socket, the later one stays.
  for (auto equipmentRefID : outfitData.EquipRefList()) SetEquipment(equipmentRefID);
}

void CharacterAppearenceData::SetEquipment(std::int32_t equipmentRefID) {
  // Numbers of 0 or less are ignored. If the lookup finds no design, the other overload returns
  // without a change.
  if (equipmentRefID > 0) SetEquipment(Designs().Equipment->Item(equipmentRefID));
}

void CharacterAppearenceData::SetEquipment(const Equipment& equipmentRef) {
  if (!equipmentRef) return;
  Equipment added = equipmentRef;  // a copy, because the parameter may be an element of Outfit
  auto sockets = GetSocket(*added);
  // One shared socket is enough, so a piece that fills two sockets takes off the pieces in both.
  std::erase_if(Outfit, [&](const auto& worn) { return Overlaps(GetSocket(*worn), sockets); });
  Outfit.push_back(added);
  UpdateVisible();
}

void CharacterAppearenceData::UnsetEquipment(std::int32_t equipmentRefID) {
  if (equipmentRefID <= 0) return;
  auto worn = std::ranges::find_if(Outfit, [&](const auto& w) { return w->ID() == equipmentRefID; });
  if (worn != Outfit.end()) Outfit.erase(worn);
  UpdateVisible();
}

void CharacterAppearenceData::UnsetEquipment(const Equipment& equipmentRef) {
  if (equipmentRef) UnsetEquipment(equipmentRef->ID());
}

void CharacterAppearenceData::ClearEquipments() {
  Outfit.clear();
  UpdateVisible();
}

void CharacterAppearenceData::UpdateVisible() {
  // The mask is rebuilt instead of clearing the bits of a removed piece, because two pieces may
  // hide the same socket. If one hides 4 and another 4 | 8, taking off the second has to leave 4
  // hidden.
  InvisibleSockets = EquipmentSocket::Undefined;
  for (const auto& worn : Outfit) {
    InvisibleSockets = InvisibleSockets | static_cast<EquipmentSocket>(worn->ClearParts());
  }
}

bool CharacterAppearenceData::IsEquipped(std::int32_t equipmentRefID) const {
  return std::ranges::any_of(Outfit, [&](const auto& worn) { return worn->ID() == equipmentRefID; });
}

std::vector<CharacterAppearenceData::Equipment> CharacterAppearenceData::GetVisibleEquipments() const {
  std::vector<Equipment> visible;
  std::ranges::copy_if(Outfit, std::back_inserter(visible),
                       [&](const auto& worn) { return !IsInvisibleEquippmentSocket(GetSocket(*worn)); });
  return visible;
}

CharacterAppearenceData::Equipment CharacterAppearenceData::GetEquipmentBySocket(EquipmentSocket socket,
                                                                                 bool isIgnoreInvisible) const {
  if (!isIgnoreInvisible && !IsInvisibleEquippmentSocket(socket)) return nullptr;
  return FirstWhere(Outfit, [&](const auto& worn) { return Overlaps(GetSocket(worn), socket); });
}

std::shared_ptr<Kivra::AvatarOutfit> CharacterAppearenceData::GetAvatarOutfit() const {
  auto outfit = std::make_shared<Kivra::AvatarOutfit>();
  std::vector<std::int32_t> equipment;
  // Hidden pieces are included, so they show again when the piece that covers them is taken off.
  // The gender is not part of the record; CopyFrom() takes it separately.
  for (const auto& worn : Outfit) equipment.push_back(worn->ID());
  outfit->SetEquipRefList(std::move(equipment));
  outfit->SetHairColorRef(HairColorRefID);
  outfit->SetSkinColorRef(SkinColorRefID);
  return outfit;
}
