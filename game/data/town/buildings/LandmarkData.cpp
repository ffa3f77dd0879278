/*
 * Records a landmark's identity, place and design, with the design replaceable on its own.
 */
#include "game/data/town/buildings/LandmarkData.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Building.h"

LandmarkData& LandmarkData::Set(std::int32_t landmarkNo, std::int32_t landmarkRefID, std::int32_t townRefID,
                                const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction) {
  // The interior gets a type but no number, and SetLandmarkRefID does not add one, so a change of
  // design leaves InteriorId and BGM alone.
  BuildingData::Set({IdentifierType::Landmark, landmarkNo}, {IdentifierType::BuildingInterior}, townRefID, pos,
                    direction);
  SetLandmarkRefID(landmarkRefID);
  return *this;
}

void LandmarkData::SetLandmarkRefID(std::int32_t landmarkRefID) {
  LandmarkRef = Designs().Landmark->Item(landmarkRefID);
}
