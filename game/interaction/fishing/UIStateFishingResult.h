#pragma once

#include "game/interaction/UIStateBase.h"

// The player looks at a fish that was caught. (The beginning of it.)
class UIStateFishingResult final : public UIStateBase {
 public:
  UIStateFishingResult(std::int32_t /*fishRefID*/, std::int16_t /*fishGrade*/, std::int32_t /*fishSize*/)
      : UIStateBase(UIState::FishingResult) {}

  void Update() override { LeaveUnbuilt("UIStateFishingResult"); }
};
