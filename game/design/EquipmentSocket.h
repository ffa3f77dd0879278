#pragma once

#include "engine/scene/EnumTable.h"
#include "schema/design/Forward.h"

#include <cstdint>

// The slots of the body that equipment can fill. A dress fills several.
enum class EquipmentSocket : std::int32_t {
  Undefined = 0,
  Hair = 1,
  Face = 2,
  UpperBody = 4,
  LowerBody = 8,
  HeadAcc = 16,
  RightHand = 32,
  LeftHand = 64,
  BodyAcc = 128,
  Foot = 256,
  Weapon = 512,
  Body = UpperBody | LowerBody | Foot,
  All = 1023
};

ENUM_NAMES(EquipmentSocket, Undefined, Hair, Face, UpperBody, LowerBody, HeadAcc, RightHand, LeftHand, BodyAcc, Foot,
           Weapon, Body, All)

constexpr EquipmentSocket operator|(EquipmentSocket a, EquipmentSocket b) {
  return static_cast<EquipmentSocket>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}
constexpr EquipmentSocket operator&(EquipmentSocket a, EquipmentSocket b) {
  return static_cast<EquipmentSocket>(static_cast<std::int32_t>(a) & static_cast<std::int32_t>(b));
}
constexpr bool Overlaps(EquipmentSocket a, EquipmentSocket b) { return (a & b) != EquipmentSocket::Undefined; }

namespace EquipmentExtensionMethods {

EquipmentSocket ToSocket(Kivra::Blueprint::Socket socket);
// Returns all slots that the piece fills.
EquipmentSocket GetSocket(const Kivra::Blueprint::Equipment& equipment);
// Whether `socket` has more than one slot.
bool IsSetParts(EquipmentSocket socket);
int GetThisPartsSocketCount(EquipmentSocket socket);
// Whether a piece in these slots takes the wearer's hair colour or skin colour.
bool IsHairColor(EquipmentSocket socket);
bool IsSkinColor(EquipmentSocket socket);

}  // namespace EquipmentExtensionMethods
