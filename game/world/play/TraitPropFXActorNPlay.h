#pragma once

#include "game/world/play/TraitPropFXActor.h"

// A prop with several places. In each of them a character comes, plays and leaves independently of the others. The
// index of a place that the prop does not have is ignored.
class TraitPropFXActorNPlay final : public TraitPropFXActor {
 public:
  struct ActorPlay {
    std::string animSet, startClip, idleClip, endClip;
  };

  void Play() override { Play(0); }
  void Play(int index);
  // Skips the start clip, for a character that is put on the prop without getting on.
  void PlayIdle(int index);
  // Ends the play in all places.
  void Stop() override;
  void Stop(int index);

  const ActorPlay* GetActorPlayInfo(int index) const;
  const ActorPlay* GetActorPlayInfo(const CharacterBase* actor) const { return GetActorPlayInfo(PlaceOf(actor)); }
  const PropPlay* GetPropPlayInfo(int index) const;
  const PropPlay* GetPropPlayInfo(const CharacterBase* actor) const { return GetPropPlayInfo(PlaceOf(actor)); }
  bool EnsureActorAnimationLoaded(CharacterBase* actor, const std::string& clipName) const;

  // The clips of the characters and of the prop, each in the order of the action point's places.
  std::vector<ActorPlay> actorPlaySets;
  std::vector<PropPlay> propPlaySets;

 private:
  int PlaceOf(const CharacterBase* actor) const { return actionPoint ? actionPoint->GetOccupantIndex(actor) : -1; }
};
