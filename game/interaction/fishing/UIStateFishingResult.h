#pragma once

#include "game/interaction/UIStateBase.h"

// The player looks at a fish that was caught.
class UIStateFishingResult final : public UIStateBase {
 public:
  UIStateFishingResult(std::int32_t fishRefID, std::int16_t fishGrade, std::int32_t fishSize)
      : UIStateBase(UIState::FishingResult), fishRefID(fishRefID), fishGrade(fishGrade), fishSize(fishSize) {}
  // For the first fish in the player's net, or for the empty net.
  static std::shared_ptr<UIStateFishingResult> OfKeepnet();

  void Enter() override;
  void Leave() override;
  bool HasCameraStateControl() const override { return true; }

 private:
  std::int32_t fishRefID;
  std::int16_t fishGrade;
  std::int32_t fishSize;
};
