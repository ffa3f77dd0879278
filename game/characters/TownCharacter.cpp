/*
 * Moves the characters of the town and lets them react to the player: they look at someone who
 * comes near, step aside when crowded, follow a target and take part in giving. UpdateMove picks
 * the checks by move type, and each check changes the state only if IsFreeIn finds the character
 * without an emotion and in a listed state. The thresholds for starting and ending a reaction
 * differ, so that a character on the border does not switch back and forth. KeepPlaying then keeps
 * the animation in step.
 */
#include "game/characters/TownCharacter.h"

#include "engine/animation/Animation.h"
#include "engine/platform/time/Clock.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/states/ActionStates.h"
#include "game/characters/states/BasicStates.h"
#include "game/npc/EventParameters.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/helpers/MathFunctions.h"

#include <algorithm>

namespace {

constexpr float kNoDistance = 0.0001f;
constexpr float kLooksWithin = 4, kLooksAwayBeyond = 5;
constexpr float kCrowdedWithin = 1, kSafeFrom = 5, kReturnsFrom = 6;
// The distance that a character keeps from another one that it follows or avoids, and how far the other may get from
// the place that the character heads for before a new place is chosen.
constexpr float kKeptDistance = 1.5f, kRetargetDistance = 2;

}  // namespace

void TownCharacter::Start() {
  CharacterBase::Start();
  playerCharacter = AvatarManager::Instance().GetPlayerCharacter();
}

void TownCharacter::UpdateMove(bool looksAtPlayer, bool stepsAwayFromPlayer) {
  CharacterBase* player = playerCharacter.Get();
  // Without a player the last distance is kept, and the checks below receive null and return at
  // once.
  if (player) DistanceToPlayer = engine::Distance(player->currentPosition, currentPosition);

  if (moveType == MoveType::Fixed && !onRiding) {
    if (looksAtPlayer) CheckForIdleLookAt(player);
    if (stepsAwayFromPlayer) CheckForStepAwayFrom(player);
  } else if (moveType == MoveType::Waypoint && !onRiding) {
    if (looksAtPlayer) CheckForIdleLookAt(player);
    UpdateWaypoint(engine::Clock::DeltaTime());
  } else if (moveType == MoveType::Follow) {
    CheckForFollow(followTarget.Get());
  } else if (moveType == MoveType::Path) {
    FollowPath(engine::Clock::DeltaTime());
  } else if (moveType == MoveType::UI) {
    emotionManager.Update();
    stateManager.Update();
    // In the UI only emotions and states are run; ending idle, riding and KeepPlaying are left
    // out.
    return;
  }

  EndIdleForEmotion();
  // While riding, the scene object leads and the logical position follows it, the reverse of
  // normal walking.
  if (onRiding) {
    SetPosition(MathFunctions::GetLogicPosByPhysicPos(object->Position()));
    SetHeight(MathFunctions::GetWorldHeightByPhysicPos(object->Position()));
    SetAngle(object->Angles().y);
  }
  KeepPlaying();
}

void TownCharacter::KeepPlaying() {
  // Starts the animation again if its clip has stopped being enabled or another name has become
  // current. If no clip was found, playedClip_ is null and PlayAnim is called each time.
  if (playedClip_ && playedClip_->enabled && playedName_ == currentAnimName) return;
  PlayAnim();
  playedName_ = currentAnimName;
  auto clip = humanAnimClipNames.find(playedName_);
  playedClip_ = humanAnim && clip != humanAnimClipNames.end() ? humanAnim->State(clip->second) : nullptr;
}

bool TownCharacter::IsFreeIn(std::initializer_list<E_CHARACTER_STATE> states) const {
  return GetEmotionState() == E_EMOTION_STATE::DEFAULT && std::ranges::count(states, GetCurrentCharacterState()) > 0;
}

void TownCharacter::BeIdle() { ChangeState(std::make_shared<CharacterStateIdle>()); }

void TownCharacter::CheckForIdleLookAt(PhysicalObject* target) {
  using enum E_CHARACTER_STATE;
  if (!target || !IsFreeIn({IDLE, IDLE_LOOK_AT, WALK, RUN})) return;
  float distance = engine::Distance(target->currentPosition, currentPosition);
  if (GetCurrentCharacterState() == IDLE_LOOK_AT) {
    if (distance > kLooksAwayBeyond) BeIdle();
  } else if (distance < kLooksWithin && (moveType != MoveType::Fixed || !IsMoving())) {
    StopMove(false);
    ChangeState(std::make_shared<CharacterStateIdleLookAt>(target));
  }
}

// standPos is the character's place and standRange how far it may stray from it; a range of
// practically 0 means no limit. It steps away when the player is closer than 1 and returns to
// standPos once the player is at least 6 away.
void TownCharacter::CheckForStepAwayFrom(PhysicalObject* target) {
  using enum E_CHARACTER_STATE;
  if (!target || !IsFreeIn({IDLE, IDLE_LOOK_AT, WALK, RUN, STEP_AWAY})) return;
  float toPlayer = engine::Distance(target->currentPosition, currentPosition);
  float toStand = engine::Distance(standPos, currentPosition);
  bool isTethered = standRange > kNoDistance;

  if (GetCurrentCharacterState() == STEP_AWAY) {
    // Stepping away ends when no way is left, or when the player is at least 5 off and the
    // character is either unlimited or already outside its range.
    if (distanceToStop < kNoDistance || (toPlayer >= kSafeFrom && (!isTethered || toStand > standRange))) {
      StopMove(false);
      return BeIdle();
    }
  } else {
    if (toPlayer < kCrowdedWithin && (!isTethered || toStand < standRange)) {
      ChangeState(std::make_shared<CharacterStateStepAway>(target, kKeptDistance, kRetargetDistance));
      return;
    }
    if (UIManager::Instance().IsTutorialMode()) return;
    if (distanceToTarget <= kNoDistance && toPlayer < kCrowdedWithin && isTethered && toStand > standRange) {
      constexpr float kWellInside = 0.3f;
      // Leads a crowded character back just inside its range. With a range of 3 and a distance of
      // 4 it goes 4 - 3 + 0.3 = 1.3 towards standPos and ends 2.7 from it.
      UpdateTargetPosition(currentPosition +
                           (standPos - currentPosition).Normalized() * (toStand - standRange + kWellInside));
      return BeIdle();
    }
  }
  // The second test keeps a character that is already heading for standPos, or standing there,
  // from being sent again on each update.
  if (toPlayer >= kReturnsFrom && (targetPosition - standPos).SquareLength() >= 1e-10f) {
    UpdateTargetPosition(standPos);
    BeIdle();
  }
}

// True lets a new follow begin. A target outside followRange, measured from the first waypoint,
// instead sends a following or halted character back to that waypoint.
bool TownCharacter::MayLeaveRouteFor(const PhysicalObject& target) {
  if (!HasWaypoints()) return false;
  bool isFollowing = GetCurrentCharacterState() == E_CHARACTER_STATE::FOLLOW;
  engine::Vector2 start = GetStartWaypoint().XY();
  if (ignoreFollowRange || engine::Distance(target.currentPosition, start) < followRange) return !isFollowing;
  if (distanceToTarget <= kNoDistance || isFollowing) {
    UpdateTargetPosition(start);
    BeIdle();
  }
  return false;
}

void TownCharacter::CheckForFollow(PhysicalObject* target) {
  using enum E_CHARACTER_STATE;
  if (!target || !IsFreeIn({IDLE, WALK, RUN, FOLLOW})) return;
  if (moveType != MoveType::Follow && !MayLeaveRouteFor(*target)) return;
  float distance = engine::Distance(target->currentPosition, currentPosition);
  // From 1 up to 1.8 the distance is right and nothing changes; from 10 on the target is too far
  // away.
  if ((distance >= 1.8f && distance < 10) || distance < kCrowdedWithin) {
    ChangeState(std::make_shared<CharacterStateFollow>(target, kKeptDistance, kRetargetDistance));
  }
}

// True means that the event was meant for this character. A request to give is answered with true
// even when there is no player to walk to.
bool TownCharacter::OnGiving(const EventBase& event) {
  using EventParameters::Is;
  using EventParameters::ObjectAt;
  bool isForMe = ObjectAt<engine::SceneObject>(event, 0) == object;

  if (isForMe && Is(event, E_WORLD_EVENT::REQ_NPC_GIVE)) {
    if (playerCharacter) {
      MoveTo(playerCharacter->object->Position(), 1.5f, std::make_shared<CharacterStateGive>(playerCharacter->object));
    }
    return true;
  }
  if (isForMe && Is(event, E_WORLD_EVENT::CHARACTER_APPROACH_TO_GIVE)) {
    ChangeState(std::make_shared<CharacterStateReceive>(ObjectAt<engine::SceneObject>(event, 1)));
    return true;
  }
  return false;
}
