#pragma once

#include "game/interaction/UIStateBase.h"

// Does nothing. Used while there is no town to play in.
class UIStateIdle final : public UIStateBase {
 public:
  UIStateIdle() : UIStateBase(UIState::Idle) {}
};
