/*
 * Fills in a statue building: BuildingData takes the ids and the placement, and the design that
 * gives the statue its kind is looked up separately.
 */
#include "game/data/town/buildings/WorshipStatueData.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Activity.h"

WorshipStatueData& WorshipStatueData::Set(std::int64_t buildingId, std::int32_t activityBuildingRefRefId,
                                          std::int32_t townRefID, const Kivra::GrPos& pos,
                                          Kivra::Blueprint::Direction direction) {
  BuildingData::Set({IdentifierType::WorShipStatue, buildingId}, {IdentifierType::BuildingInterior}, townRefID, pos,
                    direction);
  SetWorshipStatueDataRefID(activityBuildingRefRefId);
  return *this;
}

// Changes only the design. The identifiers and the position from Set() stay as they are.
void WorshipStatueData::SetWorshipStatueDataRefID(std::int32_t activityBuildingRefId) {
  ActivityBuildingRef = Designs().ActivityBuilding->Item(activityBuildingRefId);
}
