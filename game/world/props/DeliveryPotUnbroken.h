#pragma once

#include "game/world/props/FixedProp.h"

class BoatData;

// The delivery pot when it is whole, with a paper and a dragon for each boat.
class DeliveryPotUnbroken final : public FixedProp {
 public:
  DeliveryPotUnbroken() : FixedProp({.runsInMapTool = true}) {}

  // The reasons are those of the pot.
  void UpdateState(int reasons);
  void CheckActionMark() override;
  void HideProp();

  void Awake() override { HideProp(); }
  void OnDisable() override;

  // The boat of design 1 has the first of each.
  std::vector<engine::Ref<engine::SceneObject>> papers, dragons;

 private:
  void OnTownLoaded() override;
  void UpdatePaper(int slot, const BoatData* boat);
  void UpdateDragonState(int slot, int reasons, BoatData* boat);
  static bool ShouldPaperWave(const BoatData& boat);
};
