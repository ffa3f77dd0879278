#pragma once

#include "game/interaction/UIStateBase.h"

// A tutorial leads the player by the hand. (The beginning of it.)
class UIStateTutorial final : public UIStateBase {
 public:
  UIStateTutorial() : UIStateBase(UIState::Tutorial) {}
};
