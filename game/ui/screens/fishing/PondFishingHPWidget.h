#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

namespace engine {
class ProgressBar;
}

// How tired the pond's fish is, and how tight the line. The first blinks while the fish resists.
class PondFishingHPWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Pond Fishing HP Widget";

  void Start() override;
  void OnUpdateView() override;
  void OnUpdateState() override;

  // With the part of its strength that the fish has left.
  void FillHP(float strength);
  void FillTension(float tension);  // up to 100
  float GetHPValue() const;
  float GetTensionValue() const;
  void SetFishResist(bool resists);

 private:
  engine::Ref<engine::ProgressBar> hpProgress1, hpProgress2, tensionProgress;
  bool isResist = false;
  float alphaTime = 0;
};
