/*
 * Switches a prop between a base idle clip and a selective one. Play() shows a selective clip for
 * its length, and Stop() gives up the turn and goes back to the base idle. The reports of other
 * effects set and clear `pauseIdle`, and while it is set PlayOneOf() starts no clip.
 */
#include "game/world/play/effects/TraitPropFXAnimIdle.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"

static const engine::Declares<TraitPropFXAnimIdle, TraitPropFX> declaredTraitPropFXAnimIdle(
    "TraitPropFXAnimIdle", [](auto& type) {
      type.Field("anim", &TraitPropFXAnimIdle::anim);
      type.Field("baseIdleClips", &TraitPropFXAnimIdle::baseIdleClips);
      type.Field("selectiveIdleClips", &TraitPropFXAnimIdle::selectiveIdleClips);
      type.Operation("OnPropFXPlay", &TraitPropFXAnimIdle::OnPropFXPlay);
      type.Operation("OnPropFXStop", &TraitPropFXAnimIdle::OnPropFXStop);
    });

void TraitPropFXAnimIdle::OnLoadPool() {
  TraitPropFX::OnLoadPool();
  PlayBaseIdle();
}

void TraitPropFXAnimIdle::OnEnablePool() {
  pauseIdle = false;
  PlayBaseIdle();
}

void TraitPropFXAnimIdle::Play() {
  TraitPropFX::Play();
  float length = PlaySelectiveIdle();
  // A length of 0 means that idling is paused or no clip was selected, so the effect ends at once.
  length > 0 ? StopAfter(length) : Stop();
}

void TraitPropFXAnimIdle::Stop() {
  TraitPropFX::Stop();
  GiveUpTurn();
  PlayBaseIdle();
}

void TraitPropFXAnimIdle::OnPropFXPlay(TraitPropFX* sender) {
  if (PausesIdle(sender)) pauseIdle = true;
}

void TraitPropFXAnimIdle::OnPropFXStop(TraitPropFX* sender) {
  // An idle effect's own Stop() already returns to the base idle.
  if (dynamic_cast<TraitPropFXAnimIdle*>(sender)) return;
  if (PausesIdle(sender)) pauseIdle = false;
  PlayBaseIdle();
}

float TraitPropFXAnimIdle::PlayOneOf(const std::vector<ConditionalAnimClip>& clips) {
  const ConditionalAnimClip* clip = pauseIdle ? nullptr : SelectAnimClip(clips);
  return clip ? StartClip(anim.Get(), clip->clipName, "idleClip") : 0;
}
