#pragma once

#include "game/interaction/work/FieldWorkState.h"

class TargetActionController;

// The player waters crops of another player or of the guild, one plot after the other. A touch on another plot adds it
// to the queue.
class UIStateFarmWater final : public FieldWorkState {
 public:
  explicit UIStateFarmWater(const std::shared_ptr<FarmController>& farmCtrl);

  void Enter() override;
  void Leave() override;
  void Update() override;
  bool IsTargetActionAllowed() const override { return true; }
  bool HasCameraStateControl() const override { return true; }
  void TryAllTargets() override { playerIdle = true; }

 private:
  bool OnCheckTarget(engine::SceneObject* target) override;
  bool HasWaterForMore() const;
  void TryToNextTarget(const Selection& selection) override;
  void Water(const Selection& selection);
  void Report(const Selection& selection);
  void Finish(const Selection& selection, bool goesOn);

  std::shared_ptr<TargetActionController> defaultActionCtrl;  // actions of the previous state, which Leave() restores
  float currentZoomRate = 0;
  bool playerIdle = true;
};
