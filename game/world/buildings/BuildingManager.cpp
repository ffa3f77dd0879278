/*
 * Keeps the town's buildings of every kind in one list, and creates, finds and removes them there.
 * The typed Spawn() functions share AddBuildingOfKind(), which turns a waiting preview into the
 * real building where it can. The Find functions share FirstBuilding(), which picks by controller
 * type and a condition and returns nullptr if nothing fits. Construction sites and the aquarium's
 * timer rely on these lookups instead of holding on to a controller.
 */
#include "game/world/buildings/BuildingManager.h"

#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/world/buildings/AquariumController.h"
#include "game/world/buildings/BeautyShopController.h"
#include "game/world/buildings/HouseController.h"
#include "game/world/buildings/LandmarkController.h"
#include "game/world/buildings/ShopController.h"
#include "game/world/buildings/WareHouseController.h"
#include "game/world/buildings/WorShipStatueController.h"
#include "game/world/objects/Controllers.h"
#include "schema/design/Building.h"

namespace {

using BuildingList = Controllers::List<InstanceID, BuildingController>;

// Returns the controller for the data, reusing a preview of the same kind if there is one. A
// preview is looked up by an id that consists of the building type alone, since it has no number
// from the server yet.
template <class Kind, class KindData>
std::shared_ptr<Kind> AddBuildingOfKind(BuildingList& all, const std::shared_ptr<KindData>& data) {
  auto building = Controllers::TakePreview<Kind>(all, InstanceID{data->BuildingId.Type()});
  bool wasPreview = building != nullptr;
  if (wasPreview) {
    // This also gives the preview its real id, so it has to happen before the building is added to
    // the list under ID().
    building->SetData(data);
  } else {
    building = std::make_shared<Kind>(data);
  }
  // Added to the list first, because the building's new scene object looks it up there.
  all.Add(building->ID(), building);
  // A former preview may still show its old model, so it is built anew from the new data. A newly
  // made controller is not rebuilt here.
  if (wasPreview) building->ChangeBuildingObject();
  return building;
}

// Goes through the list in its own order and stops at the first match. Controllers of another kind
// fail the cast and are skipped before the condition is asked, so the condition receives the
// concrete kind and may read its Data.
template <class Kind, class Condition>
std::shared_ptr<Kind> FirstBuilding(const BuildingList& all, Condition holds) {
  for (const auto& [id, building] : all) {
    auto found = std::dynamic_pointer_cast<Kind>(building);
    if (found && holds(*found)) return found;
  }
  return nullptr;
}

constexpr auto kAnyBuilding = [](auto&) { return true; };

// A shop whose design record is missing matches no type, and the check for it also protects the
// access to ShopType().
std::shared_ptr<ShopController> FirstShop(const BuildingList& all, Kivra::Blueprint::ShopType type) {
  return FirstBuilding<ShopController>(
      all, [type](auto& shop) { return shop.Data->ShopRef && shop.Data->ShopRef->ShopType() == type; });
}

// Tells whether two design numbers stand for the same building at different grades. Shops are
// compared by shop type, landmarks by town and beauty shops by group. If designs 3 and 4 of the
// beauty shop table share a GroupID, the answer for 3 and 4 is true. For the other building types
// it is false, so there only an equal number counts as a match.
bool AreGradesOfOneBuilding(IdentifierType type, std::int32_t one, std::int32_t other) {
  auto agree = [&](const auto& table, auto line) {
    auto first = table->Item(one), second = table->Item(other);
    // Both records must exist. Two numbers that are missing from the table do not count as the
    // same building.
    return first && second && line(*first) == line(*second);
  };
  const auto& tables = Designs();
  switch (type) {
    case IdentifierType::Shop:
      return agree(tables.Shop, [](auto& shop) { return shop.ShopType(); });
    case IdentifierType::Landmark:
      return agree(tables.Landmark, [](auto& landmark) { return landmark.TownID(); });
    case IdentifierType::BeautyShop:
      return agree(tables.BeautyShop, [](auto& shop) { return shop.GroupID(); });
    default:
      return false;
  }
}

}  // namespace

BuildingManager::BuildingManager() { Controllers::ResetPhysicsOutdoors(Ctrls); }

std::shared_ptr<AquariumController> BuildingManager::Spawn(const std::shared_ptr<AquariumData>& data) {
  return AddBuildingOfKind<AquariumController>(Ctrls, data);
}
std::shared_ptr<BeautyShopController> BuildingManager::Spawn(const std::shared_ptr<BeautyShopData>& data) {
  return AddBuildingOfKind<BeautyShopController>(Ctrls, data);
}
std::shared_ptr<HouseController> BuildingManager::Spawn(const std::shared_ptr<HouseData>& data) {
  return AddBuildingOfKind<HouseController>(Ctrls, data);
}
std::shared_ptr<LandmarkController> BuildingManager::Spawn(const std::shared_ptr<LandmarkData>& data) {
  return AddBuildingOfKind<LandmarkController>(Ctrls, data);
}
std::shared_ptr<ShopController> BuildingManager::Spawn(const std::shared_ptr<ShopData>& data) {
  return AddBuildingOfKind<ShopController>(Ctrls, data);
}
std::shared_ptr<WareHouseController> BuildingManager::Spawn(const std::shared_ptr<WareHouseData>& data) {
  return AddBuildingOfKind<WareHouseController>(Ctrls, data);
}
std::shared_ptr<WorShipStatueController> BuildingManager::Spawn(const std::shared_ptr<WorshipStatueData>& data) {
  return AddBuildingOfKind<WorShipStatueController>(Ctrls, data);
}

// Chooses the typed overload by the actual class of the data. Each cast yields a pointer to a
// concrete kind, so the call goes to that kind's overload and not back to this one. Null data and
// kinds without a line here give nullptr, and nothing is added to the list, so a new kind of
// building needs its own line.
std::shared_ptr<BuildingController> BuildingManager::Spawn(const std::shared_ptr<BuildingData>& data) {
  if (auto aquarium = std::dynamic_pointer_cast<AquariumData>(data)) return Spawn(aquarium);
  if (auto beautyShop = std::dynamic_pointer_cast<BeautyShopData>(data)) return Spawn(beautyShop);
  if (auto house = std::dynamic_pointer_cast<HouseData>(data)) return Spawn(house);
  if (auto landmark = std::dynamic_pointer_cast<LandmarkData>(data)) return Spawn(landmark);
  if (auto shop = std::dynamic_pointer_cast<ShopData>(data)) return Spawn(shop);
  if (auto warehouse = std::dynamic_pointer_cast<WareHouseData>(data)) return Spawn(warehouse);
  if (auto statue = std::dynamic_pointer_cast<WorshipStatueData>(data)) return Spawn(statue);
  return nullptr;
}

void BuildingManager::Despawn(InstanceID buildingID) { Controllers::Despawn(Ctrls, buildingID); }
void BuildingManager::UnloadTown(bool) { Controllers::DespawnAll(Ctrls); }

void BuildingManager::ApplyLuminance(float pointLightValue, float glowValue) {
  for (const auto& [id, building] : Ctrls) building->ApplyLuminance(pointLightValue, glowValue);
}

// Finds a building of this type with this design number or with another grade of it. If a shop has
// design 11 and 12 is asked for, it is found as long as both designs have the same ShopType. The
// first match in the list wins, so another grade that comes earlier is preferred to an exact match
// further on.
std::shared_ptr<BuildingController> BuildingManager::FindByRefID(IdentifierType type, std::int32_t refID) const {
  return FirstBuilding<BuildingController>(Ctrls, [&](auto& building) {
    // The type is compared first, because a design number says something only within the table of
    // its own type.
    return building.ID().Type() == type &&
           (building.RefId() == refID || AreGradesOfOneBuilding(type, building.RefId(), refID));
  });
}

// This lookup and the next three take the first building of their kind without a further
// condition, so a preview in the list is not filtered out. The result is nullptr if the town has
// none.
std::shared_ptr<AquariumController> BuildingManager::FindAquarium() const {
  return FirstBuilding<AquariumController>(Ctrls, kAnyBuilding);
}
std::shared_ptr<BeautyShopController> BuildingManager::FindBeautyShop() const {
  return FirstBuilding<BeautyShopController>(Ctrls, kAnyBuilding);
}
std::shared_ptr<HouseController> BuildingManager::FindHouse() const {
  return FirstBuilding<HouseController>(Ctrls, kAnyBuilding);
}
std::shared_ptr<WorShipStatueController> BuildingManager::FindWorShip() const {
  return FirstBuilding<WorShipStatueController>(Ctrls, kAnyBuilding);
}

std::shared_ptr<LandmarkController> BuildingManager::FindLandmark() const {
  const auto& town = DataManager::Instance().Town;
  // Only the landmark of the current town counts. Without town data the condition fails for every
  // landmark and the result is nullptr.
  return FirstBuilding<LandmarkController>(
      Ctrls, [&](auto& landmark) { return town && landmark.Data->TownRefID == town->TownRefID; });
}

std::shared_ptr<ShopController> BuildingManager::FindFurnitureShop() const {
  return FirstShop(Ctrls, Kivra::Blueprint::ShopType::FurnitureShop);
}
std::shared_ptr<ShopController> BuildingManager::FindEquipmentShop() const {
  return FirstShop(Ctrls, Kivra::Blueprint::ShopType::EquipmentShop);
}

// Warehouses are told apart by the type of stuff in their design record. One without a record is
// passed over, as a shop is in FirstShop().
std::shared_ptr<WareHouseController> BuildingManager::FindWareHouse(Kivra::Blueprint::StuffType type) const {
  return FirstBuilding<WareHouseController>(
      Ctrls, [type](auto& store) { return store.Data->WareHouseRef && store.Data->WareHouseRef->Type() == type; });
}
