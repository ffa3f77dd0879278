#pragma once

#include "engine/math/Vector.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/world/buildings/BuildingController.h"

// The house of the town's owner.
class HouseController final : public BuildingKind<HouseData> {
 public:
  explicit HouseController(std::shared_ptr<HouseData> data);

  // Shows a pointer to the house for five seconds. New furniture flies to it.
  void ShowHouseLocator();
  // Returns the position of that pointer, or the zero vector if it is not shown.
  engine::Vector3 GetHolderPos() const;
  void UpgradeFx();

  void SetEffectType(BuildingBuildState state) override { Data->BuildState = state; }
  void OnLoad() override;

 private:
  Design GetDesign() const override;
};
