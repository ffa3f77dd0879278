#pragma once

#include "game/interaction/UIStateBase.h"

// The player chooses something to put into the house. (The beginning of it.)
class UIStatePlaceIndoorReady final : public UIStateBase {
 public:
  UIStatePlaceIndoorReady() : UIStateBase(UIState::PlaceIndoorReadey) {}

  void Update() override { LeaveUnbuilt("UIStatePlaceIndoorReady"); }
};
