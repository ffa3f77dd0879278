#pragma once

#include "game/interaction/UIStateBase.h"

// The player changes clothes. (The beginning of it.)
class UIStateMyCostume final : public UIStateBase {
 public:
  UIStateMyCostume() : UIStateBase(UIState::MyCostume) {}

  void Update() override { LeaveUnbuilt("UIStateMyCostume"); }
};
