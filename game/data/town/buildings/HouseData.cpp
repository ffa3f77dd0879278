/*
 * Fills in a house and switches its grade: Set stores identity and place, then SetHouseRefID
 * derives room, design and music from the grade.
 */
#include "game/data/town/buildings/HouseData.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Building.h"

HouseData& HouseData::Set(std::int64_t buildingId, std::int32_t houseRefID, std::int32_t townRefID,
                          const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction) {
  BuildingData::Set({IdentifierType::House, buildingId}, {IdentifierType::HouseInterior, houseRefID}, townRefID, pos,
                    direction);
  SetHouseRefID(houseRefID);
  return *this;
}

void HouseData::SetHouseRefID(std::int32_t houseRefID) {
  // Reuses the interior type from BuildingData::Set, so that must run first.
  SetInteriorId(houseRefID);
  HouseRef = Designs().House->Item(houseRefID);
  if (HouseRef) BGM = HouseRef->BGM();
}
