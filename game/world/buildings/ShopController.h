#pragma once

#include "game/data/town/buildings/ShopData.h"
#include "game/world/buildings/BuildingController.h"

// A shop for clothes or for furniture. The picture of a player who has bought something there floats above it.
class ShopController final : public BuildingKind<ShopData> {
 public:
  explicit ShopController(std::shared_ptr<ShopData> data);

  void SpawnBuyer();
  void DespawnBuyer();
  // Starts to wait for the time when the shop gets new goods.
  void UpdateTimeCheck();
  // Called when the shop has got new goods.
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
