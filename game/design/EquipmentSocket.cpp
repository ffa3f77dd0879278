/*
 * Translates sockets of the design tables into slot bits, merges those of a piece into one mask,
 * and answers questions about such masks.
 */
#include "game/design/EquipmentSocket.h"

#include "schema/design/Clothing.h"

#include <bit>

namespace EquipmentExtensionMethods {

EquipmentSocket ToSocket(Kivra::Blueprint::Socket socket) {
  auto result = static_cast<EquipmentSocket>(socket);
  // Only single slots and Body pass. 4 is kept, while 1024 lies outside All and 12 has two bits,
  // so both become Undefined.
  bool isSlot = std::has_single_bit(static_cast<std::uint32_t>(socket)) && (result & EquipmentSocket::All) == result;
  return isSlot || result == EquipmentSocket::Body ? result : EquipmentSocket::Undefined;
}

EquipmentSocket GetSocket(const Kivra::Blueprint::Equipment& equipment) {
  auto socket = EquipmentSocket::Undefined;
  for (auto part : equipment.Sockets()) socket = socket | ToSocket(part);
  return socket;
}

int GetThisPartsSocketCount(EquipmentSocket socket) {
  return std::popcount(static_cast<std::uint32_t>(socket & EquipmentSocket::All));
}

bool IsSetParts(EquipmentSocket socket) { return GetThisPartsSocketCount(socket) > 1; }

bool IsHairColor(EquipmentSocket socket) { return (socket & EquipmentSocket::Hair) == socket; }

// Tests for a subset: Face alone passes, Face with Weapon does not.
bool IsSkinColor(EquipmentSocket socket) {
  return (socket & (EquipmentSocket::Face | EquipmentSocket::Body | EquipmentSocket::BodyAcc)) == socket;
}

}  // namespace EquipmentExtensionMethods
