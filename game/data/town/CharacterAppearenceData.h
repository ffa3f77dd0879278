#pragma once

#include "game/design/EquipmentSocket.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// What somebody looks like: clothes, hair, face and colours. No two worn pieces fill the same slot of the body, and a
// piece can hide others: a helmet the hair.
class CharacterAppearenceData {
 public:
  using Equipment = std::shared_ptr<Kivra::Blueprint::Equipment>;

  virtual ~CharacterAppearenceData() = default;

  // Takes everything off.
  void Initialize();
  void CopyFrom(const CharacterAppearenceData& appearenceData);
  void CopyFrom(Kivra::Blueprint::Gender gender, const Kivra::AvatarOutfit& outfitData);

  // Takes off what is in the way first.
  void SetEquipment(std::int32_t equipmentRefID);
  void SetEquipment(const Equipment& equipmentRef);
  void UnsetEquipment(std::int32_t equipmentRefID);
  void UnsetEquipment(const Equipment& equipmentRef);
  void ClearEquipments();
  void UpdateVisible();
  void SetHairColor(std::int32_t hairColorRefID) { HairColorRefID = hairColorRefID; }
  void SetSkinColor(std::int32_t skinColorRefID) { SkinColorRefID = skinColorRefID; }

  bool IsEquipped(std::int32_t equipmentRefID) const;
  // Whether all these slots are hidden.
  bool IsInvisibleEquippmentSocket(EquipmentSocket socket) const { return (socket & InvisibleSockets) == socket; }
  // The pieces of which something shows.
  std::vector<Equipment> GetVisibleEquipments() const;
  // What fills the slot, or one of them; only when it is hidden, unless that does not matter.
  Equipment GetEquipmentBySocket(EquipmentSocket socket, bool isIgnoreInvisible) const;
  // As it is told to others.
  std::shared_ptr<Kivra::AvatarOutfit> GetAvatarOutfit() const;

  Kivra::Blueprint::Gender Gender{};
  std::vector<Equipment> Outfit;  // in the order in which it was put on
  EquipmentSocket InvisibleSockets = EquipmentSocket::Undefined;
  std::int32_t HairColorRefID = 0;
  std::int32_t SkinColorRefID = 0;
};
