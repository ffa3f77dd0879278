#pragma once

#include "game/foundation/Action.h"
#include "game/world/play/TraitPropFXActor.h"

// A prop on which characters play together, such as a seesaw. They begin together when the time for waiting is over, or
// already after the prop's first hold clip if all places are taken by then. When one of them leaves, the play ends for
// all. Each client works this out by itself from the characters that it sees come and go.
class TraitPropFXActorCoPlay final : public TraitPropFXActor {
 public:
  enum class CoPlayState { None, Hold, Play, End };
  struct ActorPlay {
    std::string animSet, readyClip, holdClip, startClip, idleClip, endClip;
  };

  void Play() override;
  void Stop() override { Stop(nullptr, nullptr); }
  // Ends the play. The handler runs when the prop has come to rest or is switched off before that, if the actor is
  // still there.
  void Stop(CharacterBase* actor, Core::Action<> unplayHandler);
  void OnLoadPool() override;
  void OnEnablePool() override { Reset(); }
  void OnDisable() override;

  // Returns false if the prop is already in this state.
  bool SetState(CoPlayState state);
  CoPlayState GetState() const { return playState; }
  bool CanJoin() const;
  // Ends the play if all characters on the prop have disappeared.
  void ClearNoActorPlay();
  void OnHoldTimeOut();
  bool EnsureActorAnimationLoaded(CharacterBase* actor, const std::string& animSet,
                                  const std::string& /*clipName*/) const {
    return LoadAnimSet(actor, animSet, false);
  }
  float PlayReady() { return StartClip(anim.Get(), readyClip, "readyClip"); }
  float PlayStart() { return StartClip(anim.Get(), startClip, "startClip"); }
  float PlayEnd() { return StartClip(anim.Get(), endClip, "endClip"); }

  std::vector<ActorPlay> actorPlaySets;  // clips of the characters, in the order of the action point's places
  bool loopIdle = false;
  engine::Ref<engine::Animation> anim;
  std::string readyClip, holdClip, startClip, idleClip, endClip;
  float holdTimeOutInSec = 0;  // how long the first character waits for the others

 private:
  void Reset();
  void BeginHold();
  void RunStopHandlers();
  int PlaceCount() const { return actionPoint ? static_cast<int>(actionPoint->points.size()) : 0; }
  int OccupantCount() const { return actionPoint ? actionPoint->GetOccupantCount() : 0; }
  bool IsEverybodyHolding() const;

  engine::Routine RunReady(unsigned round);
  engine::Routine RunGathering(unsigned round);
  engine::Routine RunStart(unsigned round);
  engine::Routine RunEnd();

  CoPlayState playState = CoPlayState::None;
  unsigned round_ = 0;  // counts the plays that have ended; a step that was queued in an earlier play does nothing
  std::vector<std::pair<engine::Ref<engine::SceneObject>, Core::Action<>>> stopHandlers;
};
