#pragma once

#include "game/interaction/UIStateBase.h"

class Identity;

// The player moves what stands in the town. (The beginning of it.)
class UIStatePlaceOutdoorSelect final : public UIStateBase {
 public:
  UIStatePlaceOutdoorSelect(Identity* /*targetIdentity*/, bool /*placeButton*/)
      : UIStateBase(UIState::PlaceOutdoorSelect) {}

  void Update() override { LeaveUnbuilt("UIStatePlaceOutdoorSelect"); }
};
