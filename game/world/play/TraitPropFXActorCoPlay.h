#pragma once

#include "game/foundation/Action.h"
#include "game/world/play/TraitPropFXActor.h"

// A prop that is played on together, such as a seesaw. Who comes holds still until all places are taken or the wait is
// over; then all begin at once, and when one leaves it ends for all. Each client works this out for itself from the
// comings and goings that it sees.
class TraitPropFXActorCoPlay final : public TraitPropFXActor {
 public:
  enum class CoPlayState { None, Hold, Play, End };
  struct ActorPlay {
    std::string animSet, readyClip, holdClip, startClip, idleClip, endClip;
  };

  void Play() override;
  void Stop() override { Stop(nullptr, nullptr); }
  // The handler runs when the prop has come to rest or goes before that, if the actor is still there.
  void Stop(CharacterBase* actor, Core::Action<> unplayHandler);
  void OnLoadPool() override;
  void OnEnablePool() override { Reset(); }
  void OnDisable() override;

  // False when it is in that state already.
  bool SetState(CoPlayState state);
  CoPlayState GetState() const { return playState; }
  bool CanJoin() const;
  // Ends a play from which everybody has vanished.
  void ClearNoActorPlay();
  void OnHoldTimeOut();
  bool EnsureActorAnimationLoaded(CharacterBase* actor, const std::string& animSet,
                                  const std::string& /*clipName*/) const {
    return LoadAnimSet(actor, animSet, false);
  }
  float PlayReady() { return StartClip(anim.Get(), readyClip, "readyClip"); }
  float PlayStart() { return StartClip(anim.Get(), startClip, "startClip"); }
  float PlayEnd() { return StartClip(anim.Get(), endClip, "endClip"); }

  std::vector<ActorPlay> actorPlaySets;  // in the order of the action point's places
  bool loopIdle = false;
  engine::Ref<engine::Animation> anim;
  std::string readyClip, holdClip, startClip, idleClip, endClip;
  float holdTimeOutInSec = 0;  // from the first arrival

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
  unsigned round_ = 0;  // counts the plays that were ended; a step of one of those does nothing
  std::vector<std::pair<engine::Ref<engine::SceneObject>, Core::Action<>>> stopHandlers;
};
