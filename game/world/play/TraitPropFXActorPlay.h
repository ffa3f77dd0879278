#pragma once

#include "game/world/play/TraitPropFXActor.h"

// A prop that one character plays with.
class TraitPropFXActorPlay final : public TraitPropFXActor {
 public:
  void Play() override { StartPlace(0, Clips()); }
  // Skips the start clip, for a character that is put on the prop without getting on.
  void PlayIdle() { IdlePlace(0, Clips()); }
  void Stop() override { EndPlace(0, Clips()); }
  bool EnsureActorAnimationLoaded(CharacterBase* actor, const std::string& /*clipName*/) const {
    return LoadAnimSet(actor, actorAnimSet, true);
  }

  std::string actorAnimSet;  // empty if the actor needs no extra clips
  std::string actorStartClip, actorIdleClip, actorEndClip;
  bool loopIdle = false;
  engine::Ref<engine::Animation> anim;
  std::string startClip, idleClip, endClip;

 private:
  PropPlay Clips() const { return {loopIdle, anim, startClip, idleClip, endClip}; }
};
