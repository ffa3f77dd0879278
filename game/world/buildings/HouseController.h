#pragma once

#include "engine/math/Vector.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/world/buildings/BuildingController.h"

// The house of who lives in the town; for a beginner, its foundation.
class HouseController final : public BuildingKind<HouseData> {
 public:
  explicit HouseController(std::shared_ptr<HouseData> data);

  // For five seconds the interface points to it, so that new furniture has somewhere to fly to.
  void ShowHouseLocator();
  // Where that pointer is; the zero vector when there is none.
  engine::Vector3 GetHolderPos() const;
  void UpgradeFx();

  void SetEffectType(BuildingBuildState state) override { Data->BuildState = state; }
  void OnLoad() override;

 private:
  Design GetDesign() const override;
};
