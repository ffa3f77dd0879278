#pragma once

#include "game/ui/screens/hud/parts/MainHUDPart.h"

#include <cstdint>

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

// The player's level, the gauge of experience and the town's prosperity. The gauge follows the experience that is
// shown, which lags behind the real one until its reward has landed.
class MainHUDStats final : public MainHUDPart {
 public:
  void Awake() override;
  void OnEnable() override;
  void Update() override;

  void Show(bool exp, bool fieldPoint, bool interiorPoint);
  void Hide();
  void ForceUpdate();
  // With progress it makes one step: a new level first fills the gauge, and then begins it anew.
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
