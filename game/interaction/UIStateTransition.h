#pragma once

#include "game/interaction/UIStateBase.h"

// The player is on the way to another place, and touches mean nothing: while the old place is being hidden, while it is
// hidden, and while the new one appears. (The beginning of them.)
class UIStateTransitionPre final : public UIStateBase {
 public:
  UIStateTransitionPre() : UIStateBase(UIState::TransitionPre) {}
};
class UIStateTransition final : public UIStateBase {
 public:
  UIStateTransition() : UIStateBase(UIState::Transition) {}
};
class UIStateTransitionPost final : public UIStateBase {
 public:
  UIStateTransitionPost() : UIStateBase(UIState::TransitionPost) {}
};
