#pragma once

#include "engine/math/Vector.h"
#include "engine/platform/Log.h"

#include <string_view>

// A film or a lesson: what happens in it, and what the player has to do. (The beginning of it.)
class TutorialBase {
 public:
  virtual ~TutorialBase() = default;

  // Does not wait for its end. With multiPlay it runs beside whatever the player does.
  static void PlayMovie(std::string_view /*name*/, bool /*multiPlay*/) { engine::Pending("TutorialBase.PlayMovie"); }

  // What it needs of the HUD.
  bool showHudShopButton = false, showHudSocialButton = false, showHudBackMyTownButton = false, showHudQuest = false;

  // False when the player may arrive as usual.
  virtual bool GetPlayerSpawnPointOnGameStart(engine::Vector3& /*position*/, engine::Vector3& /*eulerAngles*/) const {
    return false;
  }
};
