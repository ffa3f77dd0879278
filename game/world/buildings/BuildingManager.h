#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"

#include <memory>

class AquariumController;
class AquariumData;
class BeautyShopController;
class BeautyShopData;
class BuildingController;
class BuildingData;
class HouseController;
class HouseData;
class LandmarkController;
class LandmarkData;
class ShopController;
class ShopData;
class WareHouseController;
class WareHouseData;
class WorShipStatueController;
class WorshipStatueData;

// The buildings of the town that is shown. While a building is being placed, its number is 0. The server then gives it
// a number of its own.
class BuildingManager final : public ManagerBase<BuildingManager> {
 public:
  BuildingManager();

  // Adds a building and returns its controller. The caller then has to place it.
  std::shared_ptr<AquariumController> Spawn(const std::shared_ptr<AquariumData>& data);
  std::shared_ptr<BeautyShopController> Spawn(const std::shared_ptr<BeautyShopData>& data);
  std::shared_ptr<HouseController> Spawn(const std::shared_ptr<HouseData>& data);
  std::shared_ptr<LandmarkController> Spawn(const std::shared_ptr<LandmarkData>& data);
  std::shared_ptr<ShopController> Spawn(const std::shared_ptr<ShopData>& data);
  std::shared_ptr<WareHouseController> Spawn(const std::shared_ptr<WareHouseData>& data);
  std::shared_ptr<WorShipStatueController> Spawn(const std::shared_ptr<WorshipStatueData>& data);
  // Calls the overload for the actual kind of the data.
  std::shared_ptr<BuildingController> Spawn(const std::shared_ptr<BuildingData>& data);
  void Despawn(InstanceID buildingID);

  // Returns the building with this design. For shops, landmarks and beauty shops, the design may also be another grade
  // of the same building.
  std::shared_ptr<BuildingController> FindByRefID(IdentifierType type, std::int32_t refID) const;
  std::shared_ptr<AquariumController> FindAquarium() const;
  std::shared_ptr<BeautyShopController> FindBeautyShop() const;
  std::shared_ptr<HouseController> FindHouse() const;
  std::shared_ptr<WorShipStatueController> FindWorShip() const;
  // Returns the landmark of the shown land.
  std::shared_ptr<LandmarkController> FindLandmark() const;
  std::shared_ptr<ShopController> FindFurnitureShop() const;
  std::shared_ptr<ShopController> FindEquipmentShop() const;
  std::shared_ptr<WareHouseController> FindWareHouse(Kivra::Blueprint::StuffType type) const;

  void ApplyLuminance(float pointLightValue, float glowValue);
  void UnloadTown(bool switchTown) override;

  KVList<InstanceID, std::shared_ptr<BuildingController>> Ctrls;
};
