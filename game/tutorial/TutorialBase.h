#pragma once

#include "engine/math/Vector.h"

// A film or a lesson: what happens in it, and what the player has to do. (The beginning of it.)
class TutorialBase {
 public:
  virtual ~TutorialBase() = default;

  // What it needs of the HUD.
  bool showHudShopButton = false, showHudSocialButton = false, showHudBackMyTownButton = false, showHudQuest = false;

  // False when the player may arrive as usual.
  virtual bool GetPlayerSpawnPointOnGameStart(engine::Vector3& /*position*/, engine::Vector3& /*eulerAngles*/) const {
    return false;
  }
};
