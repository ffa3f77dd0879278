#pragma once

#include "game/interaction/UIStateBase.h"

// The player walks about in the town, looks around and does things with what is there. (The beginning of it.)
class UIStateNormal final : public UIStateBase {
 public:
  UIStateNormal() : UIStateBase(UIState::Normal) {}

  void Enter() override;
  void Leave() override;
  bool IsTargetActionAllowed() const override { return true; }
};
