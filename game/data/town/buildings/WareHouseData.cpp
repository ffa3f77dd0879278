/*
 * Fills in a storage building: BuildingData takes the ids and the placement, and the warehouse
 * design is looked up by its id.
 */
#include "game/data/town/buildings/WareHouseData.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Building.h"

WareHouseData& WareHouseData::Set(std::int64_t buildingId, std::int32_t wareHouseRefId, std::int32_t townRefID,
                                  const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction) {
  BuildingData::Set({IdentifierType::WareHouse, buildingId}, {IdentifierType::BuildingInterior}, townRefID, pos,
                    direction);
  // The kind can also be changed later through this setter, without placing the building again.
  SetWareHouseRefID(wareHouseRefId);
  return *this;
}

void WareHouseData::SetWareHouseRefID(std::int32_t wareHouseRefId) {
  WareHouseRef = Designs().WareHouse->Item(wareHouseRefId);
}
