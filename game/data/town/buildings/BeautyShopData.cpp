/*
 * Keeps the beauty shop's identity, design, music and construction state. Set goes through the
 * common building data first and the grade second, while SetBuildingState supplies the time and
 * state that the two waiting checks compare with the server's clock.
 */
#include "game/data/town/buildings/BeautyShopData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "schema/design/Building.h"
#include "schema/wire/BeautyShop.h"

BeautyShopData& BeautyShopData::Set(std::int32_t buildingGroupID, std::int32_t buildingRefID, std::int32_t townRefID,
                                    const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction) {
  BuildingData::Set({IdentifierType::BeautyShop, buildingGroupID}, {IdentifierType::BeautyShopInterior, buildingRefID},
                    townRefID, pos, direction);
  // The base call above has to come first: it stores the BeautyShopInterior type that
  // SetInteriorId reuses.
  SetBeautyShopRefID(buildingRefID);
  return *this;
}

void BeautyShopData::SetBeautyShopRefID(std::int32_t buildingRefID) {
  SetInteriorId(buildingRefID);
  BeautyShopRef = Designs().BeautyShop->Item(buildingRefID);
  // An unknown grade leaves BeautyShopRef null but does not clear BGM.
  if (BeautyShopRef) BGM = BeautyShopRef->BGM();
}

void BeautyShopData::SetBuildingState(engine::DateTime buildAt, Kivra::BeautyShopState state) {
  BuildAt = buildAt;
  BuildingState = state;
}

bool BeautyShopData::IsWaitForBuild() const {
  return BuildingState == Kivra::BeautyShopState::WaitForBuild && BuildAt > ServerNow();
}

bool BeautyShopData::IsWaitForBuildComplete() const {
  // The moment BuildAt itself counts as complete, so during WaitForBuild the two checks split the
  // time without a gap or an overlap.
  return BuildingState == Kivra::BeautyShopState::WaitForBuild && BuildAt <= ServerNow();
}
