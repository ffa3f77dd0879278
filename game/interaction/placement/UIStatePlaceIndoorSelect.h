#pragma once

#include "game/interaction/UIStateBase.h"

class Identity;

// The player moves what stands in the house. (The beginning of it.)
class UIStatePlaceIndoorSelect final : public UIStateBase {
 public:
  UIStatePlaceIndoorSelect(Identity* /*targetIdentity*/, bool /*placeButton*/, bool /*modeChange*/)
      : UIStateBase(UIState::PlaceIndoorSelect) {}

  void Update() override { LeaveUnbuilt("UIStatePlaceIndoorSelect"); }
};
