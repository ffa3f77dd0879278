#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "game/design/EquipmentSocket.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// A piece of equipment, such as a hat, a dress or a fishing rod.
class EquipmentData {
 public:
  explicit EquipmentData(std::shared_ptr<Kivra::EquipItem> data);

  std::int64_t ID() const;
  // Whether the piece fills all of these slots.
  bool IsContains(EquipmentSocket socket) const { return (Socket & socket) == socket; }

  std::shared_ptr<Kivra::EquipItem> Data;
  std::shared_ptr<Kivra::Blueprint::Equipment> EquipmentRef;
  EquipmentSocket Socket = EquipmentSocket::Undefined;
};

// Chips of one kind. With enough of them, the player can make a piece of equipment.
class EquipmentChipData {
 public:
  explicit EquipmentChipData(std::shared_ptr<Kivra::EquipFragmentItem> data);

  std::int32_t RefID() const;

  std::shared_ptr<Kivra::EquipFragmentItem> Data;
  std::shared_ptr<Kivra::Blueprint::EquipmentFragment> EquipmentChipRef;
  std::shared_ptr<Kivra::Blueprint::Equipment> TargetEquipmentRef;
};

// All of the player's equipment, including what the player has given to the workers, and the chips.
class StorgeEquipmentData {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  void InitEquipment(const std::shared_ptr<Kivra::EquipInfo>& equipInfo);
  void InitEquipmentChip(const std::shared_ptr<Kivra::EquipFragmentInfo>& equipFragmentInfo);

  std::int32_t EquipmentTotalCount() const { return static_cast<std::int32_t>(equipments.size()); }
  std::int32_t EquipmentChipTotalCount() const { return static_cast<std::int32_t>(equipmentChips_.size()); }

  // Return the pieces that fill all of these slots, or the chips for such pieces. EquipmentSocket::All returns
  // everything.
  List<EquipmentData> GetEquipments(EquipmentSocket socket) const;
  List<EquipmentChipData> GetEquipmentChips(EquipmentSocket socket) const;
  // For EquipmentSocket::Body, these return only pieces that fill several slots, or the chips for such pieces. For any
  // other slot, they return everything.
  List<EquipmentData> GetEquipmentsBySetParts(EquipmentSocket socket) const;
  List<EquipmentChipData> GetEquipmentChipsBySetParts(EquipmentSocket socket) const;

  std::shared_ptr<EquipmentData> FindEquipment(std::int64_t id) const;
  void AddEquipment(std::shared_ptr<Kivra::EquipItem> item);
  void RemoveEquipment(std::int64_t id);
  // Updates who wears the piece.
  void UpdateEquipment(const Kivra::EquipItem& item);

  std::shared_ptr<EquipmentChipData> FindEquipmentChip(std::int32_t refID) const;
  void EquipmentChipChange(std::shared_ptr<Kivra::EquipFragmentItem> item);

  // Return the equipment that the player wears, or that the player has given to a worker.
  List<EquipmentData> GetMyEquipments() const;
  List<EquipmentData> GetMasterEquipments(std::int64_t masterID) const;
  // Returns how much the equipment of the player and the workers adds to the town's prosperity.
  std::int32_t GetEquipmentProsperity() const;

  engine::Stamp EquipmentChangedAt, EquipmentChipChangedAt;

 private:
  void AddEquipmentChip(std::shared_ptr<Kivra::EquipFragmentItem> item);

  List<EquipmentData> equipments;
  List<EquipmentChipData> equipmentChips_;
};
