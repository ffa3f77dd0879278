/*
 * Moves a character through getting on a prop, playing there and getting off, with clips and
 * effects that the prop supplies. The start and end states wait for their clip before they go on,
 * while the idle state goes on by itself only if `loopIdle` is false. The start state hands its
 * three handlers to the idle state, which calls the first once the character has settled and gives
 * `endHandler` to the end state. The prop stays occupied across these changes and is freed when
 * the end state is left, or earlier if another state breaks in.
 */
#include "game/characters/states/PlayStates.h"

#include "game/characters/CharacterBase.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "game/world/play/TraitPropFXActorNPlay.h"
#include "game/world/play/TraitPropFXActorPlay.h"
#include "schema/wire/Peer.h"

PropRole::PropRole(TraitPropFXActorPlay* effect) : forOne(effect) {}
PropRole::PropRole(TraitPropFXActorNPlay* effect, int index) : forSeveral(effect), index(index) {}

// GetClips(), Play() and Stop() need the index on a prop with several places, so the states call
// this before them. Without a prop the old index stays.
void PropRole::TakePlace(CharacterBase& actor) {
  if (auto* places = Places()) index = places->GetOccupantIndex(&actor);
}

bool PropRole::HasPlace() const {
  return forSeveral && forSeveral->GetActorPlayInfo(index) && forSeveral->GetPropPlayInfo(index);
}

// The cast gives both branches the common base type, as neither pointer type converts to the
// other.
TraitPropFX* PropRole::Effect() const { return forOne ? static_cast<TraitPropFX*>(forOne.Get()) : forSeveral.Get(); }

TraitPropActionPoint* PropRole::Places() const {
  if (forOne) return forOne->actionPoint.Get();
  return forSeveral ? forSeveral->actionPoint.Get() : nullptr;
}

PropRole::Clips PropRole::GetClips() const {
  if (forOne) {
    return {forOne->actorAnimSet, forOne->actorStartClip, forOne->actorIdleClip, forOne->actorEndClip,
            forOne->loopIdle};
  }
  // Guards the lookups below, whose results are dereferenced. The empty result has `loopIdle`
  // false, so the idle state then moves on to getting off.
  if (!HasPlace()) return {};
  const auto& actor = *forSeveral->GetActorPlayInfo(index);
  return {actor.animSet, actor.startClip, actor.idleClip, actor.endClip, forSeveral->GetPropPlayInfo(index)->loopIdle};
}

bool PropRole::IsActive() const { return Effect() && Effect()->object->IsActive(); }

bool PropRole::Prepare(CharacterBase& actor, const std::string& clip) const {
  // A prop may lack the clip for a step. The states then skip both the animation and the wait for
  // it.
  if (clip.empty()) return false;
  if (forOne) return forOne->EnsureActorAnimationLoaded(&actor, clip);
  return forSeveral && forSeveral->EnsureActorAnimationLoaded(&actor, clip);
}

void PropRole::Play(const CharacterBase& actor) const {
  if (forOne) {
    forOne->SetActorHint(actor.Gender);
    forOne->Play();
  } else if (HasPlace()) {
    forSeveral->SetActorHint(actor.Gender);
    forSeveral->Play(index);
  }
}

void PropRole::Stop() const {
  if (forOne) forOne->Stop();
  if (HasPlace()) forSeveral->Stop(index);
}

CharacterStateInRole::CharacterStateInRole(E_CHARACTER_STATE id, PropRole role, Core::Action<> playHandler,
                                           Core::Action<> cancelHandler, Core::Action<> endHandler, Cancel order)
    : CharacterStateOnProp(id, std::move(playHandler), std::move(cancelHandler), order),
      role(role),
      endHandler(std::move(endHandler)) {}

// Stops the prop, which would otherwise go on playing without the character.
void CharacterStateInRole::Abandon() {
  // The animation set is removed here because the character has left the planned way, at whose end
  // CharacterStateRoleEnd::Leave() would remove it.
  if (role.IsActive()) role.Stop();
  if (std::string set = role.GetClips().animSet; !set.empty()) character->RemoveAnimSet(set);
}

bool CharacterStateRoleStart::LeadsTo(E_CHARACTER_STATE next) const {
  return next == E_CHARACTER_STATE::PLAY_IDLE || next == E_CHARACTER_STATE::NPLAY_IDLE;
}

engine::Routine CharacterStateRoleStart::Run() {
  role.TakePlace(*character);
  TellProp(role.Effect(), "OnPlayStart");
  SetShadowShown(false);
  role.Play(*character);
  PropRole::Clips clips = role.GetClips();
  if (role.Prepare(*character, clips.start)) {
    float length = character->ChangeCharacterAnimation(clips.animSet, clips.start, false, false);
    co_yield StateWaitForSeconds(length + kClipMargin);
  }
  // The prop may have disappeared during the wait, so the refs are tested only now. GoOn() marks
  // this step as completed, and the idle state receives its own copies of the handlers.
  if (role.forOne) {
    GoOn(std::make_shared<CharacterStatePlayIdle>(role.forOne.Get(), doneHandler_, cancelHandler, endHandler));
  } else if (role.forSeveral) {
    GoOn(std::make_shared<CharacterStateNPlayIdle>(role.forSeveral.Get(), doneHandler_, cancelHandler, endHandler));
  } else {
    BackToIdle();
  }
}

bool CharacterStateRoleIdle::LeadsTo(E_CHARACTER_STATE next) const {
  return next == E_CHARACTER_STATE::PLAY_END || next == E_CHARACTER_STATE::NPLAY_END;
}

engine::Routine CharacterStateRoleIdle::Run() {
  // GoOn() built this state with the index -1, so the place has to be looked up again.
  role.TakePlace(*character);
  TellProp(role.Effect(), "OnPlayIdle");
  if (!role.IsActive()) co_return;
  PropRole::Clips clips = role.GetClips();
  if (role.Prepare(*character, clips.idle)) {
    character->ChangeCharacterAnimation(clips.animSet, clips.idle, reset, false);
    co_yield StateWaitForSeconds(kSettleTime);
  }
  Settle();
  // Settle() runs a handler that may change the state, hence the test of `Invalid` before getting
  // off.
  if (!Invalid && !clips.loopIdle) GetOff();
}

void CharacterStateRoleIdle::GetOff() {
  TraitPropActionPoint* places = role.Places();
  auto* end = places ? places->GetEndPoint(character.Get(), Kivra::PropActionPointDirection::Front) : nullptr;
  if (role.forOne) {
    character->ChangeState(std::make_shared<CharacterStatePlayEnd>(role.forOne.Get(), end, nullptr, endHandler));
  } else {
    character->ChangeState(
        std::make_shared<CharacterStateNPlayEnd>(role.forSeveral.Get(), end, role.index, nullptr, endHandler));
  }
}

// Copies the clips at once, so that Leave() can still remove the animation set if the prop
// disappears in the meantime.
CharacterStateRoleEnd::CharacterStateRoleEnd(E_CHARACTER_STATE id, PropRole role, engine::SceneObject* actionPoint,
                                             Core::Action<> unplayHandler, Core::Action<> endHandler)
    : CharacterStateOffProp(id, actionPoint, std::move(unplayHandler)),
      role(role),
      clips(role.GetClips()),
      endHandler(std::move(endHandler)) {}

void CharacterStateRoleEnd::Enter() {
  FindEndPoint(role.Places());
  // Without an end point the character is set down at the position of the prop itself.
  if (!actionPoint && role.Places()) endPos = role.Places()->object->Position();
}

engine::Routine CharacterStateRoleEnd::Run() {
  if (!role.IsActive()) co_return Finish();
  role.Stop();
  // Lets the idle clip play to its end. With 1.5 seconds left, the end clip begins 1.5 seconds
  // later.
  float restOfLoop = clips.idle.empty() ? 0 : character->GetRemainedPlayingLength(clips.animSet, clips.idle);
  if (restOfLoop > 0) co_yield StateWaitForSeconds(restOfLoop);
  if (role.Prepare(*character, clips.end)) {
    // The handler is taken out first, so it runs at most once. It may change the state, in which
    // case the end clip must not start.
    if (auto ending = std::exchange(endHandler, nullptr)) ending();
    if (Invalid) co_return;
    float length = character->ChangeCharacterAnimation(clips.animSet, clips.end, false, false);
    co_yield StateWaitForSeconds(length + kClipMargin);
  }
  Finish();
}

void CharacterStateRoleEnd::Leave() {
  if (!clips.animSet.empty()) character->RemoveAnimSet(clips.animSet);
  SetDown(role.Effect(), "OnPlayEnd");
}
