/*
 * Selects a touch clip by its conditions and returns its length, after which the effect stops.
 */
#include "game/world/play/effects/TraitPropFXAnimTouch.h"

#include "engine/scene/Declare.h"

static const engine::Declares<TraitPropFXAnimTouch, TraitPropFXTouch> declaredTraitPropFXAnimTouch(
    "TraitPropFXAnimTouch", [](auto& type) { type.Field("touchClips", &TraitPropFXAnimTouch::touchClips); });

float TraitPropFXAnimTouch::PlayTouch() {
  playing = true;
  const ConditionalAnimClip* clip = SelectAnimClip(touchClips);
  // Without a match Answer() passes 0 to StopAfter().
  return clip ? StartClip(anim.Get(), clip->clipName, "touchClip") : 0;
}
