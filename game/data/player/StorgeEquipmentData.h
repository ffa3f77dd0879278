#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "game/design/EquipmentSocket.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// One piece of equipment: a hat, a dress, a fishing rod.
class EquipmentData {
 public:
  explicit EquipmentData(std::shared_ptr<Kivra::EquipItem> data);

  std::int64_t ID() const;
  // Whether it fills all these slots.
  bool IsContains(EquipmentSocket socket) const { return (Socket & socket) == socket; }

  std::shared_ptr<Kivra::EquipItem> Data;
  std::shared_ptr<Kivra::Blueprint::Equipment> EquipmentRef;
  EquipmentSocket Socket = EquipmentSocket::Undefined;
};

// Chips of one kind: with enough of them a piece of equipment can be made.
class EquipmentChipData {
 public:
  explicit EquipmentChipData(std::shared_ptr<Kivra::EquipFragmentItem> data);

  std::int32_t RefID() const;

  std::shared_ptr<Kivra::EquipFragmentItem> Data;
  std::shared_ptr<Kivra::Blueprint::EquipmentFragment> EquipmentChipRef;
  std::shared_ptr<Kivra::Blueprint::Equipment> TargetEquipmentRef;
};

// All equipment of the player, whoever wears it, and the chips.
class StorgeEquipmentData {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  void InitEquipment(const std::shared_ptr<Kivra::EquipInfo>& equipInfo);
  void InitEquipmentChip(const std::shared_ptr<Kivra::EquipFragmentInfo>& equipFragmentInfo);

  std::int32_t EquipmentTotalCount() const { return static_cast<std::int32_t>(equipments.size()); }
  std::int32_t EquipmentChipTotalCount() const { return static_cast<std::int32_t>(equipmentChips_.size()); }

  // The pieces that fill all these slots, and the chips for such pieces.
  List<EquipmentData> GetEquipments(EquipmentSocket socket) const;
  List<EquipmentChipData> GetEquipmentChips(EquipmentSocket socket) const;
  // For the whole body, what comes as a set; for anything else, everything.
  List<EquipmentData> GetEquipmentsBySetParts(EquipmentSocket socket) const;
  List<EquipmentChipData> GetEquipmentChipsBySetParts(EquipmentSocket socket) const;

  std::shared_ptr<EquipmentData> FindEquipment(std::int64_t id) const;
  void AddEquipment(std::shared_ptr<Kivra::EquipItem> item);
  void RemoveEquipment(std::int64_t id);
  // Somebody else has it now.
  void UpdateEquipment(const Kivra::EquipItem& item);

  std::shared_ptr<EquipmentChipData> FindEquipmentChip(std::int32_t refID) const;
  void EquipmentChipChange(std::shared_ptr<Kivra::EquipFragmentItem> item);

  // What the player wears, and what a worker does.
  List<EquipmentData> GetMyEquipments() const;
  List<EquipmentData> GetMasterEquipments(std::int64_t masterID) const;
  // How much the equipment of the player and of all workers adds to the town's prosperity.
  std::int32_t GetEquipmentProsperity() const;

  engine::Stamp EquipmentChangedAt, EquipmentChipChangedAt;

 private:
  void AddEquipmentChip(std::shared_ptr<Kivra::EquipFragmentItem> item);

  List<EquipmentData> equipments;
  List<EquipmentChipData> equipmentChips_;
};
