/*
 * Runs another player's character once per update: the base class goes first, then the current
 * move type picks standing, waypoint, following or path movement. Standing and following both work
 * on followTarget, and both act by handing a new state object to ChangeState.
 */
#include "game/characters/FriendCharacter.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/scene/EnumTable.h"
#include "game/characters/states/BasicStates.h"
#include "game/data/avatar/AvatarData.h"

ENUM_NAMES(CharacterBase::MoveType, Undefined, UserControlled, Fixed, Waypoint, Follow, Path, UI)

static const engine::Declares<FriendCharacter, CharacterBase> declaredFriendCharacter("FriendCharacter");

void FriendCharacter::Start() {
  CharacterBase::Start();
  moveType = MoveType::Fixed;
  followTarget = nullptr;
}

void FriendCharacter::Update() {
  CharacterBase::Update();
  // Without a valid state there is nothing to move yet, so this update ends before the move type
  // is looked at.
  if (GetCurrentCharacterState() == E_CHARACTER_STATE::INVALID) return;
  if (moveType == MoveType::Fixed) {
    CheckForIdleLookAt(followTarget.Get());
  } else if (moveType == MoveType::Waypoint) {
    UpdateWaypoint(engine::Clock::DeltaTime());
  } else if (moveType == MoveType::Follow) {
    CheckForFollow(followTarget.Get());
  } else if (moveType == MoveType::Path) {
    FollowPath(engine::Clock::DeltaTime());
  } else {
    // Undefined, UserControlled and UI end up here, and the message is logged again on each update
    // while such a type stays set.
    engine::LogError("Not allowed move type: {}", ToString(moveType));
  }
  EndIdleForEmotion();
}

void FriendCharacter::UpdatePositionDataAtBeginningScene(const AvatarData& avatarData, const SceneChangedEventArgs&,
                                                         bool& active) const {
  active = avatarData.Position.IsHere();
}

void FriendCharacter::CheckForFollow(PhysicalObject* target) {
  if (!target || GetCurrentCharacterState() != E_CHARACTER_STATE::IDLE) return;
  float distance = engine::Distance(currentPosition, target->currentPosition);
  // From 1 up to 2 the character is near enough and stays idle; from 8 on the target is too far to
  // follow.
  if ((distance >= 2 && distance < 8) || distance < 1) {
    ChangeState(std::make_shared<CharacterStateFollow>(target, 1.8f, 2.3f));
  }
}

void FriendCharacter::CheckForIdleLookAt(PhysicalObject* target) {
  using enum E_CHARACTER_STATE;
  E_CHARACTER_STATE state = GetCurrentCharacterState();
  if (!target || state == FOLLOW || state == GIVE || state == TALKING) return;
  float distance = engine::Distance(currentPosition, target->currentPosition);
  if (state == IDLE_LOOK_AT) {
    // Looking starts below 4 but ends only beyond 5, so a target at 4.5 changes nothing and the
    // character does not flicker between the two states.
    if (distance > 5) ChangeState(std::make_shared<CharacterStateIdle>());
  } else if (distance < 4) {
    StopMove(false);
    ChangeState(std::make_shared<CharacterStateIdleLookAt>(target));
  }
}
