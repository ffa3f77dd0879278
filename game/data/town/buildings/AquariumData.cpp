/*
 * Fills in the aquarium's building record and tells from server time how far its construction has
 * come. Set places the building and then passes the grade to SetAquariumRefID, which can also be
 * called alone for a new grade.
 */
#include "game/data/town/buildings/AquariumData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "schema/design/Fish.h"
#include "schema/wire/Aquarium.h"

AquariumData& AquariumData::Set(std::int32_t buildingGroupID, std::int32_t buildingRefID, std::int32_t townRefID,
                                const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction) {
  BuildingData::Set({IdentifierType::Aquarium, buildingGroupID}, {IdentifierType::AquariumInterior, buildingRefID},
                    townRefID, pos, direction);
  // This must follow the base Set, because SetInteriorId keeps the interior type stored there.
  SetAquariumRefID(buildingRefID);
  return *this;
}

void AquariumData::SetAquariumRefID(std::int32_t buildingRefID) {
  SetInteriorId(buildingRefID);
  AquariumRef = Designs().Aquarium->Item(buildingRefID);
  // Without a design row, the former music stays.
  if (AquariumRef) BGM = AquariumRef->BGM();
}

void AquariumData::SetBuildingState(engine::DateTime buildAt, Kivra::AquariumState state) {
  BuildAt = buildAt;
  BuildingState = state;
}

bool AquariumData::IsWaitForBuild() const {
  // With BuildAt at 12:00:00, this is true at 11:59:59 and false from 12:00:00 on, when
  // IsWaitForBuildComplete() takes over. In other states both are false.
  return BuildingState == Kivra::AquariumState::WaitForBuild && BuildAt > ServerNow();
}

bool AquariumData::IsWaitForBuildComplete() const {
  return BuildingState == Kivra::AquariumState::WaitForBuild && BuildAt <= ServerNow();
}
