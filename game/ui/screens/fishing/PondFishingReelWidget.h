#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// The reel of the rod at the pond. Holding it pulls the line in. It is pale and hops until there is a fish to pull.
class PondFishingReelWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Pond Fishing Reel Widget";

  enum class ReelState { Undefined = 0, Pull = 1, Release = 2 };

  void Start() override;
  void OnUpdateView() override;
  void OnEndShrink() override;
  void OnUpdateState() override;

  void HideReel() { isAuto = true; }
  void OnPressWheel();
  void OnReleaseWheel();

  ReelState state = ReelState::Undefined;

 private:
  void ShowKnob(bool isPressed);
  void Spin();
  void LightUp();

  bool isAuto = false;
  float rotateTime = 0;
  int bounceTweenID = 0;
};
