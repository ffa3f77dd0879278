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

// The buildings of the town that is shown. One that is being placed stands under number 0 of its kind until the server
// has given it one of its own.
class BuildingManager final : public ManagerBase<BuildingManager> {
 public:
  BuildingManager();

  // Its controller, which the caller then spawns.
  std::shared_ptr<AquariumController> Spawn(const std::shared_ptr<AquariumData>& data);
  std::shared_ptr<BeautyShopController> Spawn(const std::shared_ptr<BeautyShopData>& data);
  std::shared_ptr<HouseController> Spawn(const std::shared_ptr<HouseData>& data);
  std::shared_ptr<LandmarkController> Spawn(const std::shared_ptr<LandmarkData>& data);
  std::shared_ptr<ShopController> Spawn(const std::shared_ptr<ShopData>& data);
  std::shared_ptr<WareHouseController> Spawn(const std::shared_ptr<WareHouseData>& data);
  std::shared_ptr<WorShipStatueController> Spawn(const std::shared_ptr<WorshipStatueData>& data);
  // Of whichever of these kinds it is.
  std::shared_ptr<BuildingController> Spawn(const std::shared_ptr<BuildingData>& data);
  void Despawn(InstanceID buildingID);

  // A shop, a landmark or a beauty shop is also found by the design of another of its grades.
  std::shared_ptr<BuildingController> FindByRefID(IdentifierType type, std::int32_t refID) const;
  std::shared_ptr<AquariumController> FindAquarium() const;
  std::shared_ptr<BeautyShopController> FindBeautyShop() const;
  std::shared_ptr<HouseController> FindHouse() const;
  std::shared_ptr<WorShipStatueController> FindWorShip() const;
  // That of the page of the town that is shown.
  std::shared_ptr<LandmarkController> FindLandmark() const;
  std::shared_ptr<ShopController> FindFurnitureShop() const;
  std::shared_ptr<ShopController> FindEquipmentShop() const;
  std::shared_ptr<WareHouseController> FindWareHouse(Kivra::Blueprint::StuffType type) const;

  void ApplyLuminance(float pointLightValue, float glowValue);
  void UnloadTown(bool switchTown) override;

  KVList<InstanceID, std::shared_ptr<BuildingController>> Ctrls;
};
