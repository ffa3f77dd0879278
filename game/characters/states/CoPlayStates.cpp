/*
 * Runs a character through the steps of playing on a shared prop: ready, hold, start and idle,
 * then getting off. A table gives each step its state, its successor and its clip, so the common
 * base class can play clips and judge transitions for all four. The ready, start and idle steps
 * move on by themselves, while the hold step lasts until Unhold is called. The clip depends on the
 * character's place among the prop's occupants, and the prop is stopped once nobody is left on it.
 */
#include "game/characters/states/CoPlayStates.h"

#include "game/characters/CharacterBase.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "game/world/play/TraitPropFXActorCoPlay.h"

namespace {

// `clip` is a pointer to member, so one row picks the same kind of clip out of whichever ActorPlay
// belongs to the character's place.
struct CoPlayStep {
  E_CHARACTER_STATE state, next;
  std::string TraitPropFXActorCoPlay::ActorPlay::* clip;
};
// The rows are indexed by the numeric value of Step, so they must stay in the order Ready, Hold,
// Start, Idle.
constexpr CoPlayStep kCoPlaySteps[] = {
    {E_CHARACTER_STATE::COPLAY_READY, E_CHARACTER_STATE::COPLAY_HOLD, &TraitPropFXActorCoPlay::ActorPlay::readyClip},
    {E_CHARACTER_STATE::COPLAY_HOLD, E_CHARACTER_STATE::COPLAY_START, &TraitPropFXActorCoPlay::ActorPlay::holdClip},
    {E_CHARACTER_STATE::COPLAY_START, E_CHARACTER_STATE::COPLAY_IDLE, &TraitPropFXActorCoPlay::ActorPlay::startClip},
    {E_CHARACTER_STATE::COPLAY_IDLE, E_CHARACTER_STATE::COPLAY_END, &TraitPropFXActorCoPlay::ActorPlay::idleClip}};

}  // namespace

CharacterStateCoPlay::CharacterStateCoPlay(Step step, TraitPropFXActorCoPlay* traitActorCoPlay,
                                           Core::Action<> playHandler, Core::Action<> cancelHandler)
    : CharacterStateOnProp(kCoPlaySteps[static_cast<int>(step)].state, std::move(playHandler), std::move(cancelHandler),
                           step == Step::Start ? Cancel::FreeThenTell : Cancel::TellThenFree),
      traitActorCoPlay(traitActorCoPlay),
      step(step) {}

// COPLAY_END may follow every step, because the prop can stop at any time.
bool CharacterStateCoPlay::LeadsTo(E_CHARACTER_STATE next) const {
  // For example, from the hold step only COPLAY_START and COPLAY_END count as going on;
  // COPLAY_IDLE does not, because it belongs to the row after.
  return next == kCoPlaySteps[static_cast<int>(step)].next || next == E_CHARACTER_STATE::COPLAY_END;
}

void CharacterStateCoPlay::Leave() {
  CharacterStateOnProp::Leave();
  // Stops the prop when the last character has left it.
  if (!traitActorCoPlay || !traitActorCoPlay->object->IsActive() || !traitActorCoPlay->actionPoint) return;
  // With two characters on the prop, the count is still 1 when the first has left, and the prop
  // plays on for the other.
  if (traitActorCoPlay->actionPoint->GetOccupantCount() == 0) traitActorCoPlay->Stop();
}

// `animSet` stays empty until PlayClip has found a place for the character, so before that there
// is nothing to remove.
void CharacterStateCoPlay::Abandon() {
  if (!animSet.empty()) character->RemoveAnimSet(animSet);
}

bool CharacterStateCoPlay::PlayClip() {
  if (!traitActorCoPlay || !traitActorCoPlay->actionPoint) return false;
  int place = traitActorCoPlay->actionPoint->GetOccupantIndex(character.Get());
  // The index is negative if the character is not an occupant, and too large if the prop has more
  // places than sets.
  if (place < 0 || place >= std::ssize(traitActorCoPlay->actorPlaySets)) return false;
  const auto& set = traitActorCoPlay->actorPlaySets[place];
  // Stored before the clip is checked, so that Abandon removes the set even if the clip turns out
  // to be missing.
  animSet = set.animSet;
  const std::string& clip = set.*kCoPlaySteps[static_cast<int>(step)].clip;
  if (clip.empty() || !traitActorCoPlay->EnsureActorAnimationLoaded(character.Get(), set.animSet, clip)) return false;
  clipLength_ = character->ChangeCharacterAnimation(set.animSet, clip, reset, false);
  return true;
}

engine::Routine CharacterStateCoPlayReady::Run() {
  TellProp(traitActorCoPlay.Get(), "OnPlayStart");
  SetShadowShown(false);
  if (traitActorCoPlay) traitActorCoPlay->Play();
  // Starting the prop can take time or change states, so the routine stops here if this state is
  // no longer valid.
  if (Invalid) co_return;
  if (PlayClip()) co_yield StateWaitForSeconds(clipLength_ + kClipMargin);
  // The prop is tested again because it may have vanished during the wait. Without a clip there is
  // no wait, and the next step follows at once.
  traitActorCoPlay ? ChangeToHold() : BackToIdle();
}

void CharacterStateCoPlayReady::ChangeToHold() {
  GoOn(std::make_shared<CharacterStateCoPlayHold>(traitActorCoPlay.Get(), doneHandler_, cancelHandler));
}

// Starts the clip and ends without choosing a next state, so the character waits in this step
// until Unhold or another change of state.
engine::Routine CharacterStateCoPlayHold::Run() {
  if (!traitActorCoPlay || !traitActorCoPlay->object->IsActive()) co_return;
  SetShadowShown(false);
  PlayClip();
}

void CharacterStateCoPlayHold::Unhold(bool cancel) {
  if (!cancel) GoOn(std::make_shared<CharacterStateCoPlayStart>(traitActorCoPlay.Get(), doneHandler_, cancelHandler));
}

engine::Routine CharacterStateCoPlayStart::Run() {
  if (PlayClip()) co_yield StateWaitForSeconds(clipLength_ + kClipMargin);
  GoOn(std::make_shared<CharacterStateCoPlayIdle>(traitActorCoPlay.Get(), doneHandler_, cancelHandler));
}

engine::Routine CharacterStateCoPlayIdle::Run() {
  TellProp(traitActorCoPlay.Get(), "OnPlayIdle");
  // Waits only for the settling time and not for the clip's length, since the idle clip may go on
  // long after the character has settled.
  if (PlayClip()) co_yield StateWaitForSeconds(kSettleTime);
  Settle();
  if (traitActorCoPlay && !traitActorCoPlay->loopIdle) traitActorCoPlay->Stop();
}

CharacterStateCoPlayEnd::CharacterStateCoPlayEnd(TraitPropFXActorCoPlay* traitActorCoPlay,
                                                 engine::SceneObject* actionPoint)
    : CharacterStateOffProp(E_CHARACTER_STATE::COPLAY_END, actionPoint, nullptr), traitActorCoPlay(traitActorCoPlay) {}

void CharacterStateCoPlayEnd::Enter() {
  auto* places = traitActorCoPlay ? traitActorCoPlay->actionPoint.Get() : nullptr;
  FindEndPoint(places);
  if (!places) return;
  // Finds the clip by the point at which the character gets off, because an interrupted character no longer has a place
  // on the prop.
  const auto& sets = traitActorCoPlay->actorPlaySets;
  // The index is shared by points and sets, so the shorter list sets the limit: with three points
  // and two sets, only 0 and 1 are tried. If no point matches, both strings stay empty and Run
  // finishes without a clip.
  for (std::size_t i = 0; i < places->points.size() && i < sets.size(); ++i) {
    if (places->points[i].end != actionPoint) continue;
    animSet = sets[i].animSet;
    endClip = sets[i].endClip;
    break;
  }
}

engine::Routine CharacterStateCoPlayEnd::Run() {
  if (traitActorCoPlay && traitActorCoPlay->object->IsActive() && !endClip.empty() &&
      traitActorCoPlay->EnsureActorAnimationLoaded(character.Get(), animSet, endClip)) {
    float length = character->ChangeCharacterAnimation(animSet, endClip, false, false);
    co_yield StateWaitForSeconds(length + kClipMargin);
  }
  // Reached with or without a clip, so a prop that is gone or inactive can't keep the character in
  // this state.
  Finish();
}

void CharacterStateCoPlayEnd::Leave() {
  if (!animSet.empty()) character->RemoveAnimSet(animSet);
  SetDown(traitActorCoPlay.Get(), "OnPlayEnd");
}
