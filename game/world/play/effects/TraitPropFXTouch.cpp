/*
 * Lets the first Play() through to Answer() and holds back later ones until Stop() or OnFreePool()
 * clears the flag. The base class still gets every call.
 */
#include "game/world/play/effects/TraitPropFXTouch.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"

static const engine::Declares<TraitPropFXTouch, TraitPropFX> declaredTraitPropFXTouch(
    "TraitPropFXTouch", [](auto& type) { type.Field("anim", &TraitPropFXTouch::anim); });

void TraitPropFXTouch::OnFreePool() {
  playing = false;
  TraitPropFX::OnFreePool();
}

void TraitPropFXTouch::Play() {
  TraitPropFX::Play();
  if (!std::exchange(playing, true)) Answer();
}

void TraitPropFXTouch::Stop() {
  TraitPropFX::Stop();
  playing = false;
}
