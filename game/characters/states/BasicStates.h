#pragma once

#include "engine/math/Vector.h"
#include "game/characters/CharacterState.h"
#include "game/foundation/Action.h"

class PhysicalObject;

// Standing, walking and turning. Nobody is told to walk: a character that stands notices that its target is elsewhere.

class CharacterStateIdle final : public CharacterState {
 public:
  CharacterStateIdle() : CharacterState(E_CHARACTER_STATE::IDLE) {}
  void Enter() override;
  engine::Routine Run() override;

 private:
  float idleTimer = 0;
};

// Who has stood about in the monster costume for a while breathes fire.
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

// Stands still while a gesture plays.
class CharacterStateIdleForEmotion final : public CharacterState {
 public:
  CharacterStateIdleForEmotion() : CharacterState(E_CHARACTER_STATE::IDLE_FOR_EMOTION) {}
  void Enter() override;
  void Leave() override;
};

// Stands, and keeps facing somebody.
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
  float idleTimer = 0;  // all the time that it has waited for the next waypoint
};

class CharacterStateRun final : public CharacterStateMoveBase {
 public:
  CharacterStateRun() : CharacterStateMoveBase(E_CHARACTER_STATE::RUN) {}
  void Enter() override;
  void Leave() override;
  void Update() override;
};

// Turns on the spot. One of the two handlers runs: it has turned, or it was interrupted.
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

// Keeps a distance from somebody who may move, or from a place.
class CharacterStateKeepDistance : public CharacterStateMoveBase {
 public:
  void Leave() override;

 protected:
  CharacterStateKeepDistance(E_CHARACTER_STATE id, engine::Ref<PhysicalObject> target, float minDistance,
                             float retargetDistance);
  CharacterStateKeepDistance(E_CHARACTER_STATE id, const engine::Vector3& place, float minDistance,
                             float retargetDistance);

  // Finds the point at the right distance, on the character's side.
  void ChooseGoal();
  bool HasArrived() const;
  bool IsTooNear() const;
  // The other one has gone on since the goal was chosen.
  bool IsGoalStale() const;
  // A step at the gait that suits what is left of the way.
  void Approach();

  engine::Vector2 targetLogicPos;  // the goal
  bool isRunning = false;

 private:
  // Of one who is gone, the last place.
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

// Makes room for somebody who has come too near, if there is ground to step on.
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
