/*
 * Ties a character to the prop it uses and gets it off again before it does something else.
 * OccupyProp takes a socket and remembers how the prop stood, which later shows whether the prop
 * was moved and where the character should end up. ReleasePropAndDoAction decides from the current
 * state whether an action can run at once, has to wait for GetUp, or is refused. After getting up,
 * the action goes through a queue to the next frame, and CallAfterReleasePropHandler finally runs
 * it.
 */
#include "game/characters/CharacterBase.h"

#include "engine/math/Numbers.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/states/BasicStates.h"
#include "game/characters/states/PlayStates.h"
#include "game/characters/sync/CharacterNetSync.h"
#include "game/core/GameManager.h"
#include "game/net/requests/PeerRequests.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/play/TraitPropActionPointLie.h"
#include "game/world/play/TraitPropActionPointPlay.h"
#include "game/world/play/TraitPropFXActorCoPlay.h"
#include "game/world/play/TraitPropFXActorNPlay.h"
#include "game/world/play/TraitPropFXActorPlay.h"
#include "game/world/traits/TraitCoroutineQ.h"

// These are the states that a mandatory release may cut short, although the character cannot get
// up from them in the normal way.
static bool IsTakingItsPlace(E_CHARACTER_STATE state) {
  using enum E_CHARACTER_STATE;
  return state == SIT_START || state == LIE_START || state == PLAY_START || state == NPLAY_START ||
         state == COPLAY_READY;
}

bool CharacterBase::OccupyProp(TraitPropActionPoint* prop, engine::SceneObject* actionPoint) {
  // The new socket is taken before the old prop is let go, so a refusal leaves the character where
  // it was.
  if (!prop->OccupySocket(this, actionPoint)) return false;
  // On the same prop nothing is released, since that would also give up the socket just taken.
  if (occupyingProp != prop) UnoccupyProp();
  occupyingProp = prop;
  occupyingPropPosition = prop->object->Position();
  occupyingPropEulerAngles = prop->object->Angles();
  return true;
}

void CharacterBase::UnoccupyProp() {
  if (auto prop = std::exchange(occupyingProp, nullptr)) prop->UnoccupySocket(this);
}

bool CharacterBase::IsPropTransformChanged(const TraitPropActionPoint& prop) const {
  // The limits are squares: 1e-10 stands for a difference of 0.00001.
  return (prop.object->Position() - occupyingPropPosition).SquareLength() >= 1e-10f ||
         (prop.object->Angles() - occupyingPropEulerAngles).SquareLength() >= 1e-10f;
}

// Gives the end point as if the prop still stood the way it did when it was occupied. Without a
// prop or an action point, the character's own transform is the answer.
void CharacterBase::GetEndActionPoint(const TraitPropActionPoint* prop, const engine::SceneObject* actionPoint,
                                      engine::Vector3& position, engine::Vector3& eulerAngles) const {
  if (!prop || !actionPoint) {
    position = object->Position();
    eulerAngles = object->LocalAngles();
    return;
  }
  float yaw = prop->object->Angles().y;
  // Takes back the yaw the prop has gained since. If it was occupied at yaw 0 and is now at 90,
  // the offset to the action point is turned by -90 and added to the old position. An action point
  // at yaw 100 then comes out as 10.
  auto back = engine::Quaternion::FromAngles({0, -engine::DeltaAngle(occupyingPropEulerAngles.y, yaw), 0});
  position = occupyingPropPosition + back * (actionPoint->Position() - prop->object->Position());
  eulerAngles = occupyingPropEulerAngles;
  eulerAngles.y = engine::DeltaAngle(0, eulerAngles.y + engine::DeltaAngle(yaw, actionPoint->Angles().y));
}

engine::Vector2 CharacterBase::PlaceToStand() const {
  // A character that is still on its way to a prop already occupies it.
  bool isOnProp = occupyingProp && CharacterHelper::IsPropAttachedState(GetCurrentCharacterState());
  // The place the character would get up to, or its current position if it is not on a prop.
  const engine::SceneObject* end = isOnProp ? occupyingProp->GetEndPoint(this, object->Position()) : nullptr;
  if (!end) return currentPosition;
  engine::Vector3 place, angles;
  GetEndActionPoint(occupyingProp.Get(), end, place, angles);
  return MathFunctions::GetLogicPosByPhysicPos(place);
}

// True means that the action has run or will run after getting up; false means that the character
// stays on its prop. A null action is allowed and just releases the prop.
bool CharacterBase::ReleasePropAndDoAction(const engine::Vector3& target, Core::Action<> action,
                                           ReleasePropOptions options) {
  BoundAction bound = action ? GOAction<>::New(object)->OnLive(std::move(action)) : nullptr;
  bool fallOnGround = HasOption(options, ReleasePropOptions::FallOnGround);
  E_CHARACTER_STATE state = GetCurrentCharacterState();
  if (occupyingProp && CharacterHelper::IsPropAttachedState(state)) {
    if (CharacterHelper::IsPropDetachableState(state)) {
      // The character may be gone by the time it has got up, so the reference is tested first.
      auto afterwards = [self = engine::Ref(this), bound, fallOnGround] {
        if (self) self->CallAfterReleasePropHandler(bound, true, fallOnGround);
      };
      return GetUp(target, afterwards, HasOption(options, ReleasePropOptions::SendSync));
    }
    // Without MandatoryRelease, a character in SIT_START refuses. With it, the character drops to
    // idle and the action runs right away.
    if (!HasOption(options, ReleasePropOptions::MandatoryRelease) || !IsTakingItsPlace(state)) return false;
    ChangeState(std::make_shared<CharacterStateIdle>());
  }
  if (bound) CallAfterReleasePropHandler(bound, false, fallOnGround);
  return true;
}

// Returns false if the character cannot get off the prop.
bool CharacterBase::GetUp(const engine::Vector3& target, Core::Action<> afterwards, bool sendSync) {
  // The caller must have checked that occupyingProp is set. The kind of prop then selects the end
  // state and the message to the peers.
  TraitPropActionPoint* prop = occupyingProp.Get();
  engine::SceneObject* end = prop->GetEndPoint(this, target);
  // Peers are told only if the caller asked for it and the game is in multi mode. Otherwise sync
  // stays null and every send below is skipped.
  bool isAmongPlayers = sendSync && GameManager::NetSync.Value() == NetSyncMode::Multi;
  auto* sync = isAmongPlayers ? GetComponent<CharacterNetSync>() : nullptr;

  if (dynamic_cast<TraitPropActionPointSit*>(prop)) {
    if (sync) NetworkHelper::P2P::SendUnsit(sync->NextSyncID(), prop->GetDirection(end));
    return ChangeState(std::make_shared<CharacterStateSitEnd>(prop, end, afterwards));
  }
  if (dynamic_cast<TraitPropActionPointLie*>(prop)) {
    if (sync) NetworkHelper::P2P::SendUnlie(sync->NextSyncID(), prop->GetDirection(end));
    return ChangeState(std::make_shared<CharacterStateLieEnd>(prop, end, afterwards));
  }
  if (!dynamic_cast<TraitPropActionPointPlay*>(prop)) return false;

  auto sendUnplay = [sync] {
    if (sync) NetworkHelper::P2P::SendUnplay(sync->NextSyncID());
  };
  if (auto* alone = prop->GetComponent<TraitPropFXActorPlay>()) {
    sendUnplay();
    return ChangeState(std::make_shared<CharacterStatePlayEnd>(alone, end, afterwards));
  }
  if (auto* beside = prop->GetComponent<TraitPropFXActorNPlay>()) {
    sendUnplay();
    return ChangeState(std::make_shared<CharacterStateNPlayEnd>(beside, end, prop->GetOccupantIndex(this), afterwards));
  }
  auto* together = prop->GetComponent<TraitPropFXActorCoPlay>();
  if (!together) return false;
  // If the joint play is already ending, no further message goes out, but Stop still receives the
  // follow-up action.
  if (together->GetState() != TraitPropFXActorCoPlay::CoPlayState::End) sendUnplay();
  together->Stop(this, afterwards);
  return true;
}

void CharacterBase::CallAfterReleasePropHandler(BoundAction action, bool throughQueue, bool fallOnGround) {
  if (throughQueue) {
    // Calls this method again in the next frame with throughQueue off, so the second call does the
    // work.
    return TraitCoroutineQ::EnqueueInNextFrame(object, [self = engine::Ref(this), action, fallOnGround] {
      if (self) self->CallAfterReleasePropHandler(action, false, fallOnGround);
    });
  }
  // Looked up before the action, which may move the character away from what is below it.
  engine::Ref below = fallOnGround ? GOHelper::DetectBelowObject(object) : nullptr;
  if (below) GOHelper::DisableMoutableColliders(below.Get());
  if (action) action->Do();
  if (!below) return;
  // Physics is updated at the new position while the colliders below are still off. They are off
  // just for the direct call, not for anything the action leaves for later, such as a path search.
  ForceUpdatePhysics();
  GOHelper::EnableMoutableColliders(below.Get());
}
