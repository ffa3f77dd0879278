#pragma once

#include "game/world/play/TraitPropFXActor.h"

// A prop with several places, in each of which somebody comes, plays and leaves alone. A place that the prop does not
// have is ignored.
class TraitPropFXActorNPlay final : public TraitPropFXActor {
 public:
  struct ActorPlay {
    std::string animSet, startClip, idleClip, endClip;
  };

  void Play() override { Play(0); }
  void Play(int index);
  // For somebody who is there already when the player comes.
  void PlayIdle(int index);
  // All places.
  void Stop() override;
  void Stop(int index);

  const ActorPlay* GetActorPlayInfo(int index) const;
  const ActorPlay* GetActorPlayInfo(const CharacterBase* actor) const { return GetActorPlayInfo(PlaceOf(actor)); }
  const PropPlay* GetPropPlayInfo(int index) const;
  const PropPlay* GetPropPlayInfo(const CharacterBase* actor) const { return GetPropPlayInfo(PlaceOf(actor)); }
  bool EnsureActorAnimationLoaded(CharacterBase* actor, const std::string& clipName) const;

  // In the order of the action point's places.
  std::vector<ActorPlay> actorPlaySets;
  std::vector<PropPlay> propPlaySets;

 private:
  int PlaceOf(const CharacterBase* actor) const { return actionPoint ? actionPoint->GetOccupantIndex(actor) : -1; }
};
