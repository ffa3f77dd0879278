#pragma once

#include "game/interaction/UIStateBase.h"

#include <vector>

class ITargetAction;
class TargetActionController;

// Base of the states in which the player takes part in the lemur's game. Of the town's objects, at most the gems can be
// used.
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

// The countdown before the game.
class UIStateLemurGameReady final : public LemurGameStateBase {
 public:
  UIStateLemurGameReady() : LemurGameStateBase(UIState::LemurGameReady) {}

  void Enter() override;
  void Leave() override;
};

// The game itself, until the result is shown.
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
