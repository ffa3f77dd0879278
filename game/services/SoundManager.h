#pragma once

#include "game/core/ManagerBase.h"

// The music, and the sounds of the town and of the screens. (The beginning of it.)
class SoundManager final : public ManagerBase<SoundManager> {
 public:
  // What suits the scene.
  void PlayBgmAndAmbienceSound();
  void StopAmbience();
};
