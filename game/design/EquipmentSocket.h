#pragma once

#include "schema/design/Forward.h"

#include <cstdint>
#include <string_view>

// The slots of the body that a piece of equipment fills; a dress fills several.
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

// By the name that templates use.
bool Parse(std::string_view name, EquipmentSocket& socket);

constexpr EquipmentSocket operator|(EquipmentSocket a, EquipmentSocket b) {
  return static_cast<EquipmentSocket>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}
constexpr EquipmentSocket operator&(EquipmentSocket a, EquipmentSocket b) {
  return static_cast<EquipmentSocket>(static_cast<std::int32_t>(a) & static_cast<std::int32_t>(b));
}
constexpr bool Overlaps(EquipmentSocket a, EquipmentSocket b) { return (a & b) != EquipmentSocket::Undefined; }

namespace EquipmentExtensionMethods {

EquipmentSocket ToSocket(Kivra::Blueprint::Socket socket);
// All slots that the piece fills.
EquipmentSocket GetSocket(const Kivra::Blueprint::Equipment& equipment);
// Whether it is more than one.
bool IsSetParts(EquipmentSocket socket);
int GetThisPartsSocketCount(EquipmentSocket socket);
// Which of the wearer's colours a piece in these slots takes.
bool IsHairColor(EquipmentSocket socket);
bool IsSkinColor(EquipmentSocket socket);

}  // namespace EquipmentExtensionMethods
