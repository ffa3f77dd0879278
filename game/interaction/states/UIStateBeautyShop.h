#pragma once

#include "game/interaction/UIStateBase.h"

// The player sits in the chair of the beauty shop and chooses new looks. (The beginning of it.)
class UIStateBeautyShop final : public UIStateBase {
 public:
  UIStateBeautyShop() : UIStateBase(UIState::BeautyShop) {}

  void Update() override { LeaveUnbuilt("UIStateBeautyShop"); }
};
