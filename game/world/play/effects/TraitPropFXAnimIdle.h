#pragma once

#include "game/world/play/TraitPropFX.h"

// Plays the idle clips of a prop while nobody plays with it, and a special one when PropFXManager starts this effect.
class TraitPropFXAnimIdle final : public TraitPropFX {
 public:
  void OnLoadPool() override;
  void OnEnablePool() override;
  void Play() override;
  void Stop() override;
  void OnPropFXPlay(TraitPropFX* sender);
  void OnPropFXStop(TraitPropFX* sender);

  void PlayBaseIdle() { PlayOneOf(baseIdleClips); }
  // Returns the clip's length in seconds, or 0 if no clip plays.
  float PlaySelectiveIdle() { return PlayOneOf(selectiveIdleClips); }

  engine::Ref<engine::Animation> anim;
  std::vector<ConditionalAnimClip> baseIdleClips, selectiveIdleClips;

 private:
  float PlayOneOf(const std::vector<ConditionalAnimClip>& clips);

  bool pauseIdle = false;
};
