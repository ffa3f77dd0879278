/*
 * Runs each place of a shared prop by its index, which picks the prop's clips from propPlaySets
 * and passes them to the inherited StartPlace, IdlePlace or EndPlace. The same index picks the
 * character's clips from actorPlaySets, so both lists must keep the order of the places. An index
 * outside a list gives a null pointer, and the callers then do nothing.
 */
#include "game/world/play/TraitPropFXActorNPlay.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"

static const engine::DeclaresRecord<TraitPropFXActorNPlay::ActorPlay> declaredNPlayActorPlay(
    "ActorPlay", [](auto& type) {
      type.Field("animSet", &TraitPropFXActorNPlay::ActorPlay::animSet);
      type.Field("startClip", &TraitPropFXActorNPlay::ActorPlay::startClip);
      type.Field("idleClip", &TraitPropFXActorNPlay::ActorPlay::idleClip);
      type.Field("endClip", &TraitPropFXActorNPlay::ActorPlay::endClip);
    });
static const engine::Declares<TraitPropFXActorNPlay, TraitPropFXActor> declaredTraitPropFXActorNPlay(
    "TraitPropFXActorNPlay", [](auto& type) {
      type.Field("actorPlaySets", &TraitPropFXActorNPlay::actorPlaySets);
      type.Field("propPlaySets", &TraitPropFXActorNPlay::propPlaySets);
    });

void TraitPropFXActorNPlay::Play(int index) {
  if (auto* play = GetPropPlayInfo(index)) StartPlace(index, *play);
}

void TraitPropFXActorNPlay::PlayIdle(int index) {
  if (auto* play = GetPropPlayInfo(index)) IdlePlace(index, *play);
}

void TraitPropFXActorNPlay::Stop() {
  for (int index = 0; index < std::ssize(propPlaySets); ++index) Stop(index);
}

void TraitPropFXActorNPlay::Stop(int index) {
  if (auto* play = GetPropPlayInfo(index)) EndPlace(index, *play);
}

const TraitPropFXActorNPlay::ActorPlay* TraitPropFXActorNPlay::GetActorPlayInfo(int index) const {
  return index >= 0 && index < std::ssize(actorPlaySets) ? &actorPlaySets[index] : nullptr;
}

const TraitPropFXActorNPlay::PropPlay* TraitPropFXActorNPlay::GetPropPlayInfo(int index) const {
  // The signed std::ssize matters here: against an unsigned size, the -1 that PlaceOf() returns
  // without an action point would compare as a huge number.
  return index >= 0 && index < std::ssize(propPlaySets) ? &propPlaySets[index] : nullptr;
}

bool TraitPropFXActorNPlay::EnsureActorAnimationLoaded(CharacterBase* actor, const std::string& /*clipName*/) const {
  const ActorPlay* play = GetActorPlayInfo(actor);
  // A character without an entry needs no clips, which counts as success.
  return !play || LoadAnimSet(actor, play->animSet, true);
}
