#pragma once

#include "engine/math/Vector.h"
#include "game/characters/CharacterState.h"
#include "game/foundation/Action.h"

class PhysicalObject;

// States for standing, walking and turning. A character in the idle state begins to walk when its target position
// changes.

class CharacterStateIdle final : public CharacterState {
 public:
  CharacterStateIdle() : CharacterState(E_CHARACTER_STATE::IDLE) {}
  void Enter() override;
  engine::Routine Run() override;

 private:
  float idleTimer = 0;
};

// A character that has stood still in the monster costume for a while breathes fire.
class CharacterStateIdleSpecialAction_MonsterFire final : public CharacterState {
 public:
  CharacterStateIdleSpecialAction_MonsterFire() : CharacterState(E_CHARACTER_STATE::IDLE_SPECIAL_ACTION) {}
  void Enter() override;
  void Leave() override;
  engine::Routine Run() override;
};

class CharacterStateWelcome final : public CharacterState {
 public:
  CharacterStateWelcome() : CharacterState(E_CHARACTER_STATE::WELCOME) {}
  engine::Routine Run() override;
};

// The character stands still while a gesture plays.
class CharacterStateIdleForEmotion final : public CharacterState {
 public:
  CharacterStateIdleForEmotion() : CharacterState(E_CHARACTER_STATE::IDLE_FOR_EMOTION) {}
  void Enter() override;
  void Leave() override;
};

// The character stands and keeps facing `target`.
class CharacterStateIdleLookAt final : public CharacterState {
 public:
  explicit CharacterStateIdleLookAt(engine::Ref<PhysicalObject> target)
      : CharacterState(E_CHARACTER_STATE::IDLE_LOOK_AT), target(target) {}
  void Enter() override;
  engine::Routine Run() override;

 private:
  void BeginTurn();
  void GoOnTurning();

  engine::Ref<PhysicalObject> target;
  bool turning = false;
  float initialAngle = 0, targetAngle = 0, t = 0;
};

class CharacterStateWalk final : public CharacterStateMoveBase {
 public:
  CharacterStateWalk() : CharacterStateMoveBase(E_CHARACTER_STATE::WALK) {}
  void Enter() override;
  void Leave() override;
  void Update() override;

 private:
  float idleTimer = 0;  // seconds spent waiting for the next waypoint, in total
};

class CharacterStateRun final : public CharacterStateMoveBase {
 public:
  CharacterStateRun() : CharacterStateMoveBase(E_CHARACTER_STATE::RUN) {}
  void Enter() override;
  void Leave() override;
  void Update() override;
};

// Turns on the spot. Calls `completeHandler` after the turn, or `cancelHandler` if the turn is interrupted.
class CharacterStateTurn final : public CharacterState {
 public:
  explicit CharacterStateTurn(float targetAngle, Core::Action<> completeHandler = {},
                              Core::Action<> cancelHandler = {});
  void Leave() override;
  engine::Routine Run() override;

 private:
  float targetAngle, t = 0;
  Core::Action<> completeHandler, cancelHandler;
};

// Keeps the character at a distance from a place, or from a target that may move.
class CharacterStateKeepDistance : public CharacterStateMoveBase {
 public:
  void Leave() override;

 protected:
  CharacterStateKeepDistance(E_CHARACTER_STATE id, engine::Ref<PhysicalObject> target, float minDistance,
                             float retargetDistance);
  CharacterStateKeepDistance(E_CHARACTER_STATE id, const engine::Vector3& place, float minDistance,
                             float retargetDistance);

  // Sets the goal to the point at `minDistance` from the target, on the character's side.
  void ChooseGoal();
  bool HasArrived() const;
  bool IsTooNear() const;
  // Returns true if the target is farther than `retargetDistance` from the goal.
  bool IsGoalStale() const;
  // Moves the character for one frame. It runs or walks, depending on the distance that is left.
  void Approach();

  engine::Vector2 targetLogicPos;  // the goal
  bool isRunning = false;

 private:
  // Returns the position of the target, or its last known one if the target no longer exists.
  engine::Vector2 OtherPosition() const;

  engine::Ref<PhysicalObject> target;
  engine::Vector3 staticTargetPos;
  float minDistance, retargetDistance;
};

class CharacterStateFollow final : public CharacterStateKeepDistance {
 public:
  CharacterStateFollow(engine::Ref<PhysicalObject> target, float minDistance, float retargetDistance)
      : CharacterStateKeepDistance(E_CHARACTER_STATE::FOLLOW, target, minDistance, retargetDistance) {}
  CharacterStateFollow(const engine::Vector3& place, float minDistance, float retargetDistance)
      : CharacterStateKeepDistance(E_CHARACTER_STATE::FOLLOW, place, minDistance, retargetDistance) {}
  void Enter() override;
  void Update() override;

 private:
  void Aim();
};

// Steps back from a target that has come too near, if the ground there is walkable.
class CharacterStateStepAway final : public CharacterStateKeepDistance {
 public:
  CharacterStateStepAway(engine::Ref<PhysicalObject> target, float minDistance, float retargetDistance)
      : CharacterStateKeepDistance(E_CHARACTER_STATE::STEP_AWAY, target, minDistance, retargetDistance) {}
  CharacterStateStepAway(const engine::Vector3& place, float minDistance, float retargetDistance)
      : CharacterStateKeepDistance(E_CHARACTER_STATE::STEP_AWAY, place, minDistance, retargetDistance) {}
  void Enter() override;
  void Update() override;

 private:
  void Aim();
  void SetOff();

  bool decideAwayPosition = false;
  bool hasSetOff_ = false;
};
