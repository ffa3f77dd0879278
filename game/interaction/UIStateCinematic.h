#pragma once

#include "game/interaction/UIStateBase.h"

// Something is shown; the player watches. (The beginning of it.)
class UIStateCinematic final : public UIStateBase {
 public:
  UIStateCinematic() : UIStateBase(UIState::Cinematic) {}
};
