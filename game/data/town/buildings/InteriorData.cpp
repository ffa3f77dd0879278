/*
 * Gives each kind of room its identities and its design row. The derived Set functions hide the
 * base one, so they call it by its qualified name with their own pair of types.
 */
#include "game/data/town/buildings/InteriorData.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Building.h"
#include "schema/design/Fish.h"

void InteriorData::Set(const InstanceID& buildingId, const InstanceID& interiorId) {
  BuildingId = buildingId;
  InteriorId = interiorId;
}

void ShopInteriorData::Set(std::int32_t buildingGroupId, std::int32_t buildingRefId) {
  InteriorData::Set({IdentifierType::Shop, buildingGroupId}, {IdentifierType::ShopInterior, buildingRefId});
  BuildingInteriorRef = Designs().Shop->Item(buildingRefId);
}

void BeautyShopInteriorData::Set(std::int32_t buildingGroupId, std::int32_t buildingRefId) {
  InteriorData::Set({IdentifierType::BeautyShop, buildingGroupId}, {IdentifierType::BeautyShopInterior, buildingRefId});
  BuildingInteriorRef = Designs().BeautyShop->Item(buildingRefId);
}

// Only the identities and the design change. Fish, tanks, visitors and the reward fields keep
// their values, so reusing the object for another aquarium means replacing those separately.
void AquariumInteriorData::Set(std::int32_t buildingGroupId, std::int32_t buildingRefId) {
  InteriorData::Set({IdentifierType::Aquarium, buildingGroupId}, {IdentifierType::AquariumInterior, buildingRefId});
  BuildingInteriorRef = Designs().Aquarium->Item(buildingRefId);
}
