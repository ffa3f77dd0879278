#pragma once

#include "game/world/play/TraitPropFX.h"

// Keeps a prop moving while nobody plays with it, and shows something special when its turn has come.
class TraitPropFXAnimIdle final : public TraitPropFX {
 public:
  void OnLoadPool() override;
  void OnEnablePool() override;
  void Play() override;
  void Stop() override;
  void OnPropFXPlay(TraitPropFX* sender);
  void OnPropFXStop(TraitPropFX* sender);

  void PlayBaseIdle() { PlayOneOf(baseIdleClips); }
  // Gives the clip's length; 0 when none plays.
  float PlaySelectiveIdle() { return PlayOneOf(selectiveIdleClips); }

  engine::Ref<engine::Animation> anim;
  std::vector<ConditionalAnimClip> baseIdleClips, selectiveIdleClips;

 private:
  float PlayOneOf(const std::vector<ConditionalAnimClip>& clips);

  bool pauseIdle = false;
};
