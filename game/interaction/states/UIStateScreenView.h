#pragma once

#include "game/interaction/UIStateBase.h"

// Base of the states in which a screen or a web page lies over the town.
class UIStateScreenView : public UIStateBase {
 public:
  using UIStateBase::UIStateBase;

  InputResult OnZoom(float) override { return InputResult::OverrideAndReturn; }

 protected:
  // Shows a background that takes the touches beside the screen. If `closesOnTouch` is true, such a touch closes the
  // screen.
  void ShowBackscreen(bool closesOnTouch, bool dimBackground);
  static void HideBackscreen();
  // Both play a sound and tell the other players whether this player is looking at a screen.
  static void AnnounceOpened();
  static void AnnounceClosed();
};
