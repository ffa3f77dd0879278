/*
 * Stores what all buildings share: the two identities, the land and the placement.
 */
#include "game/data/town/buildings/BuildingData.h"

#include "game/foundation/VectorExtensions.h"

void BuildingData::Set(const InstanceID& buildingId, const InstanceID& interiorId, std::int32_t townRefID,
                       const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction) {
  BuildingId = buildingId;
  InteriorId = interiorId;
  TownRefID = townRefID;
  SetLocalGridPos(pos, direction);
}

// Only the number changes; the type is read from the present InteriorId, so Set must have run
// before. A HouseInterior stays one when grade 3 becomes 4.
void BuildingData::SetInteriorId(std::int32_t buildingRefId) { InteriorId = {InteriorId.Type(), buildingRefId, 0}; }

void BuildingData::SetLocalGridPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction) {
  LocalGridPos = ToGridPos(pos);
  Direction = direction;
}
