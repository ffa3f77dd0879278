/*
 * Declares the clip names, the animation and the loop flag of a prop for one character to the
 * engine. The class packs the prop's clips into a PropPlay and hands them to the inherited methods
 * for place 0.
 */
#include "game/world/play/TraitPropFXActorPlay.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"

static const engine::Declares<TraitPropFXActorPlay, TraitPropFXActor> declaredTraitPropFXActorPlay(
    "TraitPropFXActorPlay", [](auto& type) {
      type.Field("actorAnimSet", &TraitPropFXActorPlay::actorAnimSet);
      type.Field("actorStartClip", &TraitPropFXActorPlay::actorStartClip);
      type.Field("actorIdleClip", &TraitPropFXActorPlay::actorIdleClip);
      type.Field("actorEndClip", &TraitPropFXActorPlay::actorEndClip);
      type.Field("loopIdle", &TraitPropFXActorPlay::loopIdle);
      type.Field("anim", &TraitPropFXActorPlay::anim);
      type.Field("startClip", &TraitPropFXActorPlay::startClip);
      type.Field("idleClip", &TraitPropFXActorPlay::idleClip);
      type.Field("endClip", &TraitPropFXActorPlay::endClip);
    });
