#pragma once

#include "game/interaction/UIStateBase.h"

// The player chooses something to put into the town. (The beginning of it.)
class UIStatePlaceOutdoorReady final : public UIStateBase {
 public:
  UIStatePlaceOutdoorReady() : UIStateBase(UIState::PlaceOutdoorReady) {}

  void Update() override { LeaveUnbuilt("UIStatePlaceOutdoorReady"); }
};
