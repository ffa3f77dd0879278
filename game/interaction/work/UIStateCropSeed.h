#pragma once

#include "game/interaction/work/FieldWorkState.h"

// The player sows every empty plot that the seed is dragged over, while the seeds last. A player without seeds can sow
// one plot for crystals. On the guild's land the guild's seeds are sown, several on each plot.
class UIStateCropSeed final : public FieldWorkState {
 public:
  UIStateCropSeed(engine::Ref<engine::SceneObject> first, std::int32_t stuffRefID)
      : FieldWorkState(UIState::CropSeed, first), stuffRefID(stuffRefID) {}

  void SetCropSeed(engine::Ref<engine::SceneObject> first, std::int32_t seedRefID);
  // Returns how many pieces of this item one plot takes, as a negative number.
  std::int16_t GetReservedItemCount(std::int32_t itemRefID) const;

  float zoomRate() const override { return 0; }
  void TryAllTargets() override;
  void Leave() override;

  std::int32_t stuffRefID;  // number of the crop, which is also that of its seed
  bool IsExecutingPlanting = true;

 private:
  bool OnCheckTarget(engine::SceneObject* target) override;
  bool IsStillDue(const FarmController& plot) const override;
  bool OnCheckStuff(engine::SceneObject* target) override;
  void OnAddTarget(const Selection& selection) override;
  void OfferCrystals(engine::Ref<engine::SceneObject> target);
  void TellOfTooFewSeeds();  // only the first call shows the alert

  bool useDia = false;
  bool hasToldOfTooFewSeeds = false;
};
