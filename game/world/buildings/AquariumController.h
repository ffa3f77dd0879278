#pragma once

#include "game/data/town/buildings/AquariumData.h"
#include "game/world/buildings/BuildingController.h"

// The aquarium. A coin floats above it when its till is full, otherwise the pictures of players who have fed the fish.
class AquariumController final : public BuildingKind<AquariumData> {
 public:
  explicit AquariumController(std::shared_ptr<AquariumData> data);

  void SpawnWidget();

  void SetEffectType(BuildingBuildState state) override { Data->BuildState = state; }
  void OnLoad() override;
  void OnFree() override;

  engine::Ref<engine::SceneObject> riverHelperWidget, seaHelperWidget, coinWidget;

 private:
  Design GetDesign() const override;
  bool IsFinished() const override;
  bool SpawnCoin();
  void LookAgainWhenFull(const AquariumInteriorData& till, std::int32_t limit) const;
  void SpawnHelper(engine::Ref<engine::SceneObject>& widget, const Kivra::FishTank* tank, const char* placeName);
};
