#pragma once

#include "game/interaction/work/FieldWorkState.h"

// The player harvests: every ripe plot that the sickle is dragged over, until the silo is full.
class UIStateCropHarvest final : public FieldWorkState {
 public:
  explicit UIStateCropHarvest(engine::Ref<engine::SceneObject> first) : FieldWorkState(UIState::CropHarvest, first) {}

  static std::int16_t GetReservedSiloStorage(const FarmController& plot);
  float zoomRate() const override { return 0; }
  void TryAllTargets() override;
  // The news of the guild's harvest has come.
  void GuildCropHarvest();

 private:
  bool OnCheckTarget(engine::SceneObject* target) override;
  bool IsStillDue(const FarmController& plot) const override;
  bool OnCheckStorage(engine::SceneObject* target, Kivra::Blueprint::StuffType& storageType) override;
  void OnAddTarget(const Selection& selection) override;

  std::int32_t expBoost = 0;  // in thousandths
};
