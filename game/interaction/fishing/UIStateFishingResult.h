#pragma once

#include "game/interaction/UIStateBase.h"

// Shows the player a fish that was caught.
class UIStateFishingResult final : public UIStateBase {
 public:
  UIStateFishingResult(std::int32_t fishRefID, std::int16_t fishGrade, std::int32_t fishSize)
      : UIStateBase(UIState::FishingResult), fishRefID(fishRefID), fishGrade(fishGrade), fishSize(fishSize) {}
  // Returns the state for the first fish in the player's keepnet, or for an empty keepnet.
  static std::shared_ptr<UIStateFishingResult> OfKeepnet();

  void Enter() override;
  void Leave() override;
  bool HasCameraStateControl() const override { return true; }

 private:
  std::int32_t fishRefID;
  std::int16_t fishGrade;
  std::int32_t fishSize;
};
