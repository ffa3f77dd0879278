#pragma once

#include "game/data/town/buildings/BuildingData.h"

#include <memory>

// A statue in the town. It can be worshipped unless its design forbids that.
class WorshipStatueData final : public BuildingData {
 public:
  WorshipStatueData& Set(std::int64_t buildingId, std::int32_t activityBuildingRefRefId, std::int32_t townRefID,
                         const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  void SetWorshipStatueDataRefID(std::int32_t activityBuildingRefId);

  std::shared_ptr<Kivra::Blueprint::ActivityBuilding> ActivityBuildingRef;
};
