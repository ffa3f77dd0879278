#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

namespace engine {
class ProgressBar;
}

// Two bars. One shows how tired the fish in the pond is, and blinks while the fish resists. The other shows how tight
// the line is.
class PondFishingHPWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Pond Fishing HP Widget";

  void Start() override;
  void OnUpdateView() override;
  void OnUpdateState() override;

  // `strength` is the part of its strength that the fish has left, from 0 to 1.
  void FillHP(float strength);
  void FillTension(float tension);  // from 0 to 100
  float GetHPValue() const;
  float GetTensionValue() const;
  void SetFishResist(bool resists);

 private:
  engine::Ref<engine::ProgressBar> hpProgress1, hpProgress2, tensionProgress;
  bool isResist = false;
  float alphaTime = 0;
};
