#pragma once

#include "game/interaction/work/FieldWorkState.h"

// The player harvests the ripe plots that the sickle is dragged over. On the player's own land this ends when the silo
// is full.
class UIStateCropHarvest final : public FieldWorkState {
 public:
  explicit UIStateCropHarvest(engine::Ref<engine::SceneObject> first) : FieldWorkState(UIState::CropHarvest, first) {}

  static std::int16_t GetReservedSiloStorage(const FarmController& plot);
  float zoomRate() const override { return 0; }
  void TryAllTargets() override;
  // Called when the servers report a harvest on the guild's land.
  void GuildCropHarvest();

 private:
  bool OnCheckTarget(engine::SceneObject* target) override;
  bool IsStillDue(const FarmController& plot) const override;
  bool OnCheckStorage(engine::SceneObject* target, Kivra::Blueprint::StuffType& storageType) override;
  void OnAddTarget(const Selection& selection) override;

  std::int32_t expBoost = 0;  // in thousandths
};
