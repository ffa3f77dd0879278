#pragma once

#include "game/interaction/UIStateBase.h"

// The player steers the character with a stick on the screen. (The beginning of it.)
class UIStateJoystick final : public UIStateBase {
 public:
  UIStateJoystick() : UIStateBase(UIState::Joystick) {}

  void Update() override { LeaveUnbuilt("UIStateJoystick"); }
};
