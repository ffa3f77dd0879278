#pragma once

#include "game/interaction/UIStateBase.h"

// A tutorial leads the player by the hand. Of the HUD only what it asks for is seen.
class UIStateTutorial final : public UIStateBase {
 public:
  UIStateTutorial() : UIStateBase(UIState::Tutorial) {}

  void Enter() override;
};
