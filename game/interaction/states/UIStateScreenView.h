#pragma once

#include "game/interaction/UIStateBase.h"

// A screen or a page of the web lies over the town, and the other players see that the player is looking at it.
class UIStateScreenView : public UIStateBase {
 public:
  using UIStateBase::UIStateBase;

  InputResult OnZoom(float) override { return InputResult::OverrideAndReturn; }

 protected:
  // It takes the touches beside the screen, which may close that.
  void ShowBackscreen(bool closesOnTouch, bool dimBackground);
  static void HideBackscreen();
  // With a sound, and a word to the other players.
  static void AnnounceOpened();
  static void AnnounceClosed();
};
