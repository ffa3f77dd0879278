#pragma once

#include "game/design/EquipmentSocket.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// The looks of a character: clothes, hair, face and colours. Each slot of the body holds one piece at most. A piece can
// hide others, as a helmet hides the hair.
class CharacterAppearenceData {
 public:
  using Equipment = std::shared_ptr<Kivra::Blueprint::Equipment>;

  virtual ~CharacterAppearenceData() = default;

  // Removes all pieces.
  void Initialize();
  void CopyFrom(const CharacterAppearenceData& appearenceData);
  void CopyFrom(Kivra::Blueprint::Gender gender, const Kivra::AvatarOutfit& outfitData);

  // SetEquipment() puts on a piece, and removes those that fill the same slots.
  void SetEquipment(std::int32_t equipmentRefID);
  void SetEquipment(const Equipment& equipmentRef);
  void UnsetEquipment(std::int32_t equipmentRefID);
  void UnsetEquipment(const Equipment& equipmentRef);
  void ClearEquipments();
  void UpdateVisible();
  void SetHairColor(std::int32_t hairColorRefID) { HairColorRefID = hairColorRefID; }
  void SetSkinColor(std::int32_t skinColorRefID) { SkinColorRefID = skinColorRefID; }

  bool IsEquipped(std::int32_t equipmentRefID) const;
  // Whether all of these slots are hidden.
  bool IsInvisibleEquippmentSocket(EquipmentSocket socket) const { return (socket & InvisibleSockets) == socket; }
  // Returns the pieces that are not completely hidden.
  std::vector<Equipment> GetVisibleEquipments() const;
  // Returns the piece that fills one of these slots. nullptr if there is none, or if the slots are not hidden and
  // isIgnoreInvisible is false.
  Equipment GetEquipmentBySocket(EquipmentSocket socket, bool isIgnoreInvisible) const;
  // Returns the looks in the form in which the servers store them.
  std::shared_ptr<Kivra::AvatarOutfit> GetAvatarOutfit() const;

  Kivra::Blueprint::Gender Gender{};
  std::vector<Equipment> Outfit;  // in the order in which the pieces were put on
  EquipmentSocket InvisibleSockets = EquipmentSocket::Undefined;
  std::int32_t HairColorRefID = 0;
  std::int32_t SkinColorRefID = 0;
};
