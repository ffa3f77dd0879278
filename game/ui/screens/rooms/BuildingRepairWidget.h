#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

// Asks whether a ruin on one of the town's slots is to be repaired for coins. Towns have no such ruins yet.
class BuildingRepairWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Building Repair Widget";

  void SetTargetInfo(std::int64_t id, std::int32_t /*refID*/) { slotBuildingId = id; }
  void OnClickRepair();
  void OnClickCancel() { CloseView(); }

  void Start() override;
  void OnUpdateView() override;

  std::int64_t slotBuildingId = 0;
  std::shared_ptr<Kivra::Blueprint::SlotBuilding> nextSlotBuildingRef;
};
