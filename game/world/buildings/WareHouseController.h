#pragma once

#include "game/data/town/buildings/WareHouseData.h"
#include "game/world/buildings/BuildingController.h"

// The barn or the silo.
class WareHouseController final : public BuildingKind<WareHouseData> {
 public:
  explicit WareHouseController(std::shared_ptr<WareHouseData> data);

  // The warehouse has been upgraded: it is shown anew, and workers are busy at it for a moment.
  void UnderConstructionWareHouse();
  // The same when the player next comes out.
  void SetDelayUnderConstruction();

  void OnLoad() override;

 private:
  Design GetDesign() const override;
};
