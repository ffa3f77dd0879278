#pragma once

#include "game/interaction/work/FieldWorkState.h"

// The player sows: every empty plot that the seed is dragged over, for as long as the seeds last. Who has none at all
// is offered to sow one plot for crystals. On the guild's land its own seeds are sown, several on each plot.
class UIStateCropSeed final : public FieldWorkState {
 public:
  UIStateCropSeed(engine::Ref<engine::SceneObject> first, std::int32_t stuffRefID)
      : FieldWorkState(UIState::CropSeed, first), stuffRefID(stuffRefID) {}

  void SetCropSeed(engine::Ref<engine::SceneObject> first, std::int32_t seedRefID);
  // What one plot takes of that stuff, below zero.
  std::int16_t GetReservedItemCount(std::int32_t itemRefID) const;

  float zoomRate() const override { return 0; }
  void TryAllTargets() override;
  void Leave() override;

  std::int32_t stuffRefID;  // a crop and its seed have the same number
  bool IsExecutingPlanting = true;

 private:
  bool OnCheckTarget(engine::SceneObject* target) override;
  bool IsStillDue(const FarmController& plot) const override;
  bool OnCheckStuff(engine::SceneObject* target) override;
  void OnAddTarget(const Selection& selection) override;
  void OfferCrystals(engine::Ref<engine::SceneObject> target);
  void TellOfTooFewSeeds();  // once

  bool useDia = false;
  bool hasToldOfTooFewSeeds = false;
};
