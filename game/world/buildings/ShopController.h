#pragma once

#include "game/data/town/buildings/ShopData.h"
#include "game/world/buildings/BuildingController.h"

// A shop for clothes or for furniture. Over it floats the picture of somebody who has bought there.
class ShopController final : public BuildingKind<ShopData> {
 public:
  explicit ShopController(std::shared_ptr<ShopData> data);

  void SpawnBuyer();
  void DespawnBuyer();
  // Waits for the next goods.
  void UpdateTimeCheck();
  // They have come.
  void UpdateExpireTime();
  void UpdateActionMark();

  void SetEffectType(BuildingBuildState state) override { Data->BuildState = state; }
  void OnLoad() override;
  void OnPlace() override;
  void OnFree() override;

  engine::Ref<engine::SceneObject> buyerWidget;

 private:
  Design GetDesign() const override;
  float RoofHeight() const;
};
