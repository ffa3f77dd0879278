#pragma once

#include "game/interaction/UIStateBase.h"

// The player takes pictures of the town. (The beginning of it.)
class UIStateScreenShot final : public UIStateBase {
 public:
  UIStateScreenShot() : UIStateBase(UIState::ScreenShot) {}
};
