#pragma once

#include "game/data/town/buildings/WareHouseData.h"
#include "game/world/buildings/BuildingController.h"

// The barn or the silo.
class WareHouseController final : public BuildingKind<WareHouseData> {
 public:
  explicit WareHouseController(std::shared_ptr<WareHouseData> data);

  // Call this after the warehouse has been upgraded: shows it anew, with workers for a few seconds.
  void UnderConstructionWareHouse();
  // Calls UnderConstructionWareHouse() as soon as the player comes outdoors.
  void SetDelayUnderConstruction();

  void OnLoad() override;

 private:
  Design GetDesign() const override;
};
