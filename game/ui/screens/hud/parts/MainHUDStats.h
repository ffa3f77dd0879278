#pragma once

#include "game/ui/screens/hud/parts/MainHUDPart.h"

#include <cstdint>

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

// The player's level, the gauge of experience and the town's prosperity. The gauge counts experience only once its
// reward has arrived.
class MainHUDStats final : public MainHUDPart {
 public:
  void Awake() override;
  void OnEnable() override;
  void Update() override;

  void Show(bool exp, bool fieldPoint, bool interiorPoint);
  void Hide();
  void ForceUpdate();
  // With `progress`, the gauge moves one step. For a new level it is filled first, and then begins at 0 again.
  void UpdateExp(std::int32_t targetLevel, std::int32_t targetExp, std::int32_t maxExp, bool progress);
  void UpdateProsperityPoint();
  void PlayExpFX();
  void ResetFX();

  SceneObject* GetExpTarget() const { return Element("LT/H/Profile/Gauge/Lv"); }
  SceneObject* GetProsperityPointTarget() const { return Element("LT/H/ProsperityPoint"); }
  SceneObject* GetFieldPointTarget() const { return Element("LT/H/FieldPoint"); }
  SceneObject* GetInteriorPointTarget() const { return Element("LT/H/InteriorPoint"); }

 private:
  engine::Ref<engine::Label> uiLevel, uiExpRate, uiProRate;
  engine::Ref<engine::ProgressBar> uiExpSlider;
  std::int32_t currentLevel = 0;
  double currentExp = 0;
  std::int32_t currentMaxExp = 0;
  std::int32_t currentProsperityPoint = -1;
};
