#pragma once

#include "game/interaction/UIStateBase.h"

// Touches mean nothing.
class UIStateIdle final : public UIStateBase {
 public:
  UIStateIdle() : UIStateBase(UIState::Idle) {}
};
