#pragma once

#include "game/interaction/UIStateBase.h"

#include <vector>

class ITargetAction;
class TargetActionController;

// While the player takes part in the lemur game they can walk and look around, but the town's things do not answer.
class LemurGameStateBase : public UIStateBase {
 public:
  using UIStateBase::UIStateBase;

  bool IsTargetActionAllowed() const override { return true; }
  bool HasCameraStateControl() const override { return enableCameraControl; }

 protected:
  void OfferOnly(std::vector<std::shared_ptr<ITargetAction>> actions);
  void RestoreActions();

  bool enableCameraControl = true;

 private:
  std::shared_ptr<TargetActionController> defaultActionCtrl;
};

// The countdown.
class UIStateLemurGameReady final : public LemurGameStateBase {
 public:
  UIStateLemurGameReady() : LemurGameStateBase(UIState::LemurGameReady) {}

  void Enter() override;
  void Leave() override;
};

// From the first gem until the result.
class UIStateLemurGame final : public LemurGameStateBase {
 public:
  UIStateLemurGame() : LemurGameStateBase(UIState::LemurGame) {}

  void Enter() override;
  void Leave() override;

 private:
  void LookAtField();
  void OnFinished();

  float oldZoomRate = 1, oldYaw = 0;
};
