#pragma once

#include "game/core/ManagerBase.h"

#include <string_view>

// The music, and the sounds of the town and of the screens. (The beginning of it.)
class SoundManager final : public ManagerBase<SoundManager> {
 public:
  // What suits the scene.
  void PlayBgmAndAmbienceSound();
  void StopAmbience();
  // A sound of the interface, from the archive of that number; -1 for the usual one.
  void PlayUI(int bundleNumber, std::string_view soundName, float volume, bool loop);
};
