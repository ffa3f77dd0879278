#pragma once

#include "game/interaction/UIStateBase.h"

// The player is in a lesson. The HUD shows only the parts that the lesson asks for.
class UIStateTutorial final : public UIStateBase {
 public:
  UIStateTutorial() : UIStateBase(UIState::Tutorial) {}

  void Enter() override;
};
