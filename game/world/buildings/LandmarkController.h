#pragma once

#include "game/data/town/buildings/LandmarkData.h"
#include "game/world/buildings/BuildingController.h"

// The landmark of a land, which may hold the ladder game.
class LandmarkController final : public BuildingKind<LandmarkData> {
 public:
  explicit LandmarkController(std::shared_ptr<LandmarkData> data);

  void UpdateBirdForLadderGame();
  void OnLoad() override;

  engine::ReactiveValue<bool> BirdViewIsDirty;

 private:
  Design GetDesign() const override;
  void WatchLadderGame();
};
