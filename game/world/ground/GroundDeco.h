#pragma once

#include "game/world/traits/PoolableComponent.h"

#include <vector>

class TraitRainbow;

// The surroundings of the land: clouds and trees over the parts of the town that are not open yet, the balloons of the
// fishing contest, and rainbows.
class GroundDeco final : public PoolableComponent {
 public:
  void OnBeforeLoadingGrids();
  void UpdatePond();
  void UpdateUptown();
  void UpdateLeftTown();
  void ApplyLuminance(float rainbowValue);

  void Awake() override;
  void OnLoadPool() override;
  void OnFreePool() override { isPooled_ = true; }

  engine::Ref<engine::SceneObject> uptownClouds, uptownTrees, leftTownClouds, pondBalloons;
  std::vector<engine::Ref<TraitRainbow>> rainbows;

 private:
  bool isPooled_ = false;
};
