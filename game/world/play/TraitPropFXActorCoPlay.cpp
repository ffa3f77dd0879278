/*
 * Runs a play that several characters share, through the states None, Hold, Play, End and back to
 * None. Play() opens the hold, in which others can still join; a full prop or the time-out moves
 * it on. RunGathering() then waits until the occupants are ready, and RunStart() releases them
 * together. Stop() queues RunEnd(), which sends them off and calls the stored handlers. Steps
 * carry the value of `round_` from when they were queued, and give up once it has changed.
 */
#include "game/world/play/TraitPropFXActorCoPlay.h"

#include "engine/animation/Animation.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/states/CoPlayStates.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/world/play/Occupants.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "game/world/traits/TraitTimeTrigger.h"

#include <algorithm>

static const engine::DeclaresRecord<TraitPropFXActorCoPlay::ActorPlay> declaredCoPlayActorPlay(
    "ActorPlay", [](auto& type) {
      type.Field("animSet", &TraitPropFXActorCoPlay::ActorPlay::animSet);
      type.Field("readyClip", &TraitPropFXActorCoPlay::ActorPlay::readyClip);
      type.Field("holdClip", &TraitPropFXActorCoPlay::ActorPlay::holdClip);
      type.Field("startClip", &TraitPropFXActorCoPlay::ActorPlay::startClip);
      type.Field("idleClip", &TraitPropFXActorCoPlay::ActorPlay::idleClip);
      type.Field("endClip", &TraitPropFXActorCoPlay::ActorPlay::endClip);
    });
static const engine::Declares<TraitPropFXActorCoPlay, TraitPropFXActor> declaredTraitPropFXActorCoPlay(
    "TraitPropFXActorCoPlay", [](auto& type) {
      type.Field("actorPlaySets", &TraitPropFXActorCoPlay::actorPlaySets);
      type.Field("loopIdle", &TraitPropFXActorCoPlay::loopIdle);
      type.Field("anim", &TraitPropFXActorCoPlay::anim);
      type.Field("readyClip", &TraitPropFXActorCoPlay::readyClip);
      type.Field("holdClip", &TraitPropFXActorCoPlay::holdClip);
      type.Field("startClip", &TraitPropFXActorCoPlay::startClip);
      type.Field("idleClip", &TraitPropFXActorCoPlay::idleClip);
      type.Field("endClip", &TraitPropFXActorCoPlay::endClip);
      type.Field("holdTimeOutInSec", &TraitPropFXActorCoPlay::holdTimeOutInSec);
    });

void TraitPropFXActorCoPlay::OnLoadPool() {
  TraitPropFX::OnLoadPool();
  Reset();
}

// Returns false for a character that is still on the way to its place.
static bool IsAboard(const engine::Ref<CharacterBase>& occupant) {
  using enum E_CHARACTER_STATE;
  E_CHARACTER_STATE state = occupant ? occupant->GetCurrentCharacterState() : INVALID;
  // Relies on the order of the enum: the states from COPLAY_READY up to, but not including,
  // COPLAY_END count as being on the prop.
  return state >= COPLAY_READY && state < COPLAY_END;
}

// Does not end the time-out, because a character may already have been put on the prop in the frame in which the prop
// appeared.
void TraitPropFXActorCoPlay::Reset() {
  playState = CoPlayState::None;
  // The handlers are dropped here without being called.
  stopHandlers.clear();
  ClearQueue();
}

// Puts all characters off the prop if one of them waits for it to come to rest. The prop's routines end when it is
// switched off, so that character would wait for ever.
void TraitPropFXActorCoPlay::OnDisable() {
  TraitPropFXActor::OnDisable();
  // Actors that are gone or inactive wait for nothing, so their handlers are removed first and do
  // not cause the others to be put off.
  std::erase_if(stopHandlers, [](auto& entry) { return !entry.first || !entry.first->IsActive(); });
  if (stopHandlers.empty()) return;
  Occupants::PutAllOff(actionPoint.Get());
  RunStopHandlers();
}

void TraitPropFXActorCoPlay::Play() {
  TraitPropFX::Play();
  // In the other states a repeated call only sends the message again and does not restart the
  // hold.
  if (playState == CoPlayState::None) SetState(CoPlayState::Hold);
}

// With an actor, the handler is stored even if the prop is already ending; the RunEnd() that is
// under way or queued then calls it. Without an actor, a prop at rest is left alone.
void TraitPropFXActorCoPlay::Stop(CharacterBase* actor, Core::Action<> unplayHandler) {
  // Keeps an earlier handler of the same actor, because somebody may be waiting for the walk that it begins.
  if (actor) stopHandlers.emplace_back(actor->object, std::move(unplayHandler));
  // A prop that was switched off and on again, or has just been loaded, does not play, but may still have somebody on
  // it. It ends for them, too.
  if (playState == CoPlayState::End || (playState == CoPlayState::None && !actor)) return;
  // The state changes before the step is queued, so a second Stop() returns above and the end is
  // queued once.
  SetState(CoPlayState::End);
  Queue().Enqueue(RunEnd());
}

bool TraitPropFXActorCoPlay::SetState(CoPlayState state) {
  // Entering the current state again does nothing. This keeps a full prop and the time-out from
  // both starting a gathering.
  if (std::exchange(playState, state) == state) return false;
  if (state == CoPlayState::Hold) BeginHold();
  // Tests the requested state, not `playState`, because BeginHold() may already have moved an
  // empty prop on to End.
  if (state != CoPlayState::Play && state != CoPlayState::End) return true;
  // The time-out belongs to the hold, and must not fire into a play that has started or is ending.
  if (auto* timeOut = GetComponent<TraitTimeTrigger>()) timeOut->StopAll();
  if (state == CoPlayState::End) {
    // Makes the steps of the play that ends here stale, so that they cannot start clips or call
    // Stop() in the next one.
    round_++;
  } else {
    Queue().Enqueue(RunGathering(round_));
  }
  return true;
}

void TraitPropFXActorCoPlay::BeginHold() {
  // With nobody on the prop there is nothing to wait for, so the hold turns into an end at once.
  if (OccupantCount() == 0) return Stop();
  // The timer holds only a reference that is tested when it fires, so the effect may be destroyed
  // before then.
  auto timeOut = [self = engine::Ref(this)] {
    if (self) self->OnHoldTimeOut();
  };
  GOHelper::GetOrAddComponent<TraitTimeTrigger>(object)->Run(ServerNow().AddSeconds(holdTimeOutInSec), timeOut);
  Queue().Enqueue(RunReady(round_));
}

void TraitPropFXActorCoPlay::OnHoldTimeOut() {
  // None is accepted while somebody is on the prop, because Reset() goes back to None but leaves
  // the time-out running. An empty prop in None stays at rest.
  if (playState != CoPlayState::None || OccupantCount() > 0) SetState(CoPlayState::Play);
}

bool TraitPropFXActorCoPlay::CanJoin() const {
  return (playState == CoPlayState::None || playState == CoPlayState::Hold) && OccupantCount() < PlaceCount();
}

// Goes straight back to None when the last occupant has left during the play. No end step is
// queued, and the raised round stops the steps that are still waiting.
void TraitPropFXActorCoPlay::ClearNoActorPlay() {
  if (OccupantCount() > 0 || playState != CoPlayState::Play) return;
  playState = CoPlayState::None;
  round_++;
}

bool TraitPropFXActorCoPlay::IsEverybodyHolding() const {
  // Empty places do not hold up the start, but an occupant that is still on its way does, since it
  // is not in the hold state yet.
  return !actionPoint || std::ranges::all_of(actionPoint->GetOccupantSlots(), [](auto& occupant) {
    return !occupant || occupant->GetCurrentCharacterState() == E_CHARACTER_STATE::COPLAY_HOLD;
  });
}

engine::Routine TraitPropFXActorCoPlay::RunReady(unsigned round) {
  if (round != round_) co_return;
  co_yield engine::WaitForSeconds(PlayReady());
  co_yield nullptr;
  // The round is compared again after waiting, because a stop may have come while the ready clip
  // played.
  if (round != round_) co_return;
  if (float seconds = StartRepeatedClip(anim.Get(), holdClip, "holdClip")) co_yield engine::WaitForSeconds(seconds);
  // A full prop need not wait for the time-out. With 3 places, 3 occupants start now, while 2 stay
  // in the hold until the time-out or a later change.
  if (round == round_ && playState == CoPlayState::Hold && OccupantCount() == PlaceCount()) {
    SetState(CoPlayState::Play);
  }
}

engine::Routine TraitPropFXActorCoPlay::RunGathering(unsigned round) {
  while (round == round_ && !IsEverybodyHolding()) co_yield nullptr;
  // The start is queued as a step of its own, and carries the same round so that a stop before its
  // turn cancels it.
  if (round == round_) Queue().Enqueue(RunStart(round));
}

engine::Routine TraitPropFXActorCoPlay::RunStart(unsigned round) {
  if (round != round_) co_return;
  for (int place = 0; place < PlaceCount(); ++place) {
    CharacterBase* occupant = actionPoint->GetOccupant(place);
    if (!occupant) continue;
    // The cast gives null for an occupant in another state, which is then left as it is.
    auto hold = std::dynamic_pointer_cast<CharacterStateCoPlayHold>(occupant->stateManager.GetCurrentState());
    if (hold) hold->Unhold(false);
  }
  co_yield nullptr;
  if (round != round_) co_return;
  co_yield engine::WaitForSeconds(PlayStart());
  co_yield nullptr;
  if (round != round_) co_return;
  if (float seconds = StartRepeatedClip(anim.Get(), idleClip, "idleClip")) co_yield engine::WaitForSeconds(seconds);
  // With `loopIdle` nothing more is queued here, and the play goes on until somebody stops it.
  if (round == round_ && !loopIdle) Stop();
}

engine::Routine TraitPropFXActorCoPlay::RunEnd() {
  // Lets the current idle cycle finish, so that the characters and the prop begin their end clips
  // from a whole cycle.
  if (float rest = RestOfCycle(anim.Get(), idleClip)) co_yield engine::WaitForSeconds(rest);
  for (int place = 0; place < PlaceCount(); ++place) {
    CharacterBase* occupant = actionPoint->GetOccupant(place);
    // Characters still walking to their place are not sent off; they may get on later and start a
    // new play below.
    if (!IsAboard(occupant)) continue;
    occupant->ChangeState(std::make_shared<CharacterStateCoPlayEnd>(this, actionPoint->points[place].end.Get()));
  }
  co_yield nullptr;
  co_yield engine::WaitForSeconds(PlayEnd());
  // The prop is at rest before the handlers run, so a handler that asks CanJoin() is not refused
  // because of the old play.
  SetState(CoPlayState::None);
  // A handler may destroy this prop. The reference, kept in the routine, shows that before a
  // member is used again.
  engine::Ref<TraitPropFXActorCoPlay> self = this;
  RunStopHandlers();
  if (!self) co_return;
  TraitPropFX::Stop();
  // Somebody may have got on while the prop was coming to rest.
  if (actionPoint && std::ranges::any_of(actionPoint->GetOccupantSlots(), IsAboard)) Play();
}

void TraitPropFXActorCoPlay::RunStopHandlers() {
  // The list is taken out first, so a handler that calls Stop() adds to a new list and does not
  // disturb this loop.
  for (auto& [actor, handler] : std::exchange(stopHandlers, {})) {
    // A handler is skipped if its actor has been destroyed in the meantime, possibly by an earlier
    // handler.
    if (actor && handler) handler();
  }
}
