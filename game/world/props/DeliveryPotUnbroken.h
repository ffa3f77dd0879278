#pragma once

#include "game/world/props/FixedProp.h"

class BoatData;

// The delivery pot when it is whole, with a paper and a dragon for each boat.
class DeliveryPotUnbroken final : public FixedProp {
 public:
  DeliveryPotUnbroken() : FixedProp({.runsInMapTool = true}) {}

  // `reasons` has bits of DeliveryPotDirtyReason.
  void UpdateState(int reasons);
  void CheckActionMark() override;
  void HideProp();

  void Awake() override { HideProp(); }
  void OnDisable() override;

  // Order sheets and dragons of the boats with the design ids 1, 2 and so on.
  std::vector<engine::Ref<engine::SceneObject>> papers, dragons;

 private:
  void OnTownLoaded() override;
  void UpdatePaper(int slot, const BoatData* boat);
  void UpdateDragonState(int slot, int reasons, BoatData* boat);
  static bool ShouldPaperWave(const BoatData& boat);
};
