#pragma once

// A film or a lesson: what happens in it, and what the player has to do. (The beginning of it.)
class TutorialBase {
 public:
  virtual ~TutorialBase() = default;

  // What it needs of the HUD.
  bool showHudShopButton = false, showHudSocialButton = false, showHudBackMyTownButton = false, showHudQuest = false;
};
