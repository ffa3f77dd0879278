/*
 * Moves a character between standing, walking, running and turning, and keeps it at a chosen
 * distance from somebody. Idling gives way to walking as soon as the character has somewhere to
 * go. Walking and running then swap according to the distance left, and walking falls back to
 * idling at the end. The states share the character's distances and angles: they set a goal or a
 * target angle and read back what is left of it. Move() and the handlers can replace the current
 * state, so code that runs after them checks Invalid before it changes the state itself.
 */
#include "game/characters/states/BasicStates.h"

#include "engine/math/Numbers.h"
#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"

#include <algorithm>
#include <cmath>

// Speed of a turn on the spot. At 1, the whole turn would take a second.
static constexpr float kTurnsOnTheSpot = 2.5f;

// Returns the distance that is left. It counts more if the target is higher or lower than the character.
static float EffortLeft(const CharacterBase& character) {
  // On level ground, 2 units count as 2. With a height difference of 0.2 they count as 2 * (10 *
  // 0.2 + 1) = 6, which is enough to make a walking character run.
  return character.distanceToStop * (10 * character.distanceToHeight + 1);
}

void CharacterStateIdle::Enter() { character->ChangeCharacterAnimation("idle01", reset); }

// Checks once per frame, movement first, so that a character with somewhere to go doesn't start a
// special action. The routine must end after a change of state, since this state is over by then.
engine::Routine CharacterStateIdle::Run() {
  for (;; co_yield nullptr) {
    idleTimer += engine::Clock::DeltaTime();
    if (character->IsMoving()) {
      character->ChangeState(std::make_shared<CharacterStateWalk>());
      co_return;
    }
    if (CharacterHelper::IsChangeToSpecialActionState(*character, E_CHARACTER_SPECIAL_STATE::MONSTER_FIRE, idleTimer)) {
      character->ChangeState(std::make_shared<CharacterStateIdleSpecialAction_MonsterFire>());
      co_return;
    }
  }
}

void CharacterStateIdleSpecialAction_MonsterFire::Enter() { character->ChangeCharacterAnimation("idle01", reset); }
// Called however the state ends, also when the character walks off before the action is done.
void CharacterStateIdleSpecialAction_MonsterFire::Leave() { character->MonsterFire(false); }

engine::Routine CharacterStateIdleSpecialAction_MonsterFire::Run() {
  while (!character->IsMoving()) {
    // Repeated in each frame until it returns true, which ends the action.
    if (character->MonsterFire(true)) co_return BackToIdle();
    co_yield nullptr;
  }
  character->ChangeState(std::make_shared<CharacterStateWalk>());
}

engine::Routine CharacterStateWelcome::Run() {
  const char* clip = engine::RandomRange(0, 2) == 0 ? "welcome01" : "welcome02";
  // The wait follows the clip that was drawn, so the two greetings may differ in length.
  co_yield StateWaitForSeconds(character->ChangeCharacterAnimation(clip, reset));
  BackToIdle();
}

void CharacterStateIdleForEmotion::Enter() { character->ChangeCharacterAnimation("idle01", reset); }
void CharacterStateIdleForEmotion::Leave() { character->StopFacialExpression(); }

void CharacterStateIdleLookAt::Enter() {
  character->ChangeCharacterAnimation("idle01", reset);
  // Starting from the character's own target angle means that no turn begins if it already faces
  // the target.
  targetAngle = character->targetAngle;
}

engine::Routine CharacterStateIdleLookAt::Run() {
  while (!character->IsMoving()) {
    if (!target) co_return BackToIdle();
    float bearing = MathFunctions::GetTargetAngle(character->currentPosition, target->currentPosition);
    // targetAngle is the last bearing acted on, so a target that stands still causes no further
    // turns. While a turn is under way, new bearings are ignored. They are picked up in the frame
    // after it ends.
    if (bearing != targetAngle && !turning) {
      targetAngle = bearing;
      // Up to 5 degrees, the body follows without steps. The short pause keeps a slowly moving
      // target from causing a correction in every frame.
      if (std::abs(engine::DeltaAngle(character->currentAngle, bearing)) <= 5) {
        character->UpdateTargetAngle(target->currentPosition);
        co_yield StateWaitForSeconds(0.1);
        continue;
      }
      BeginTurn();
    }
    if (turning) GoOnTurning();
    co_yield nullptr;
  }
  character->ChangeState(std::make_shared<CharacterStateWalk>());
}

void CharacterStateIdleLookAt::BeginTurn() {
  turning = true;
  t = 0;
  initialAngle = character->currentAngle;
  character->ChangeCharacterAnimation("walk01");
}

void CharacterStateIdleLookAt::GoOnTurning() {
  t += kTurnsOnTheSpot * engine::Clock::DeltaTime();
  character->targetAngle = initialAngle + std::min(t, 1.f) * engine::DeltaAngle(initialAngle, targetAngle);
  if (t < 1) return;
  character->ChangeCharacterAnimation("idle01");
  turning = false;
}

void CharacterStateWalk::Enter() {
  StartGait("walk01", reset);
  character->SetAnimationSpeed(character->MoveSpeed());
}

// Puts the speed back to normal, or the next state's clips would play at the pace of the walk.
void CharacterStateWalk::Leave() { character->SetAnimationSpeed(1); }

void CharacterStateWalk::Update() {
  float deltaTime = engine::Clock::DeltaTime();
  PlayWalkSound(deltaTime);
  if (!character->IsMoving()) {
    // Between two waypoints the character may stand for a moment, so a stop ends the walk only if
    // no waypoints are left or idleTimer has passed 0.3 seconds.
    if (!character->HasWaypoints() || idleTimer > 0.3f) {
      BackToIdle();
      return PlayWalkSound(deltaTime, true);
    }
    idleTimer += deltaTime;
  }
  // The longer the walk and the farther the goal, the faster the pace. After 1 second with 3 units
  // left, the factor is 1 + 0.1 * 3 = 1.3. From 2 seconds on, the first part stays at 0.2, and
  // distances below 1 count as 1, so the factor is then at least 1.2.
  float hurry = 1 + std::min(StateTime() / 10, 0.2f) * std::max(character->distanceToStop, 1.f);
  character->Move(character->walkSpeed * character->MoveSpeed() * hurry);
  // If the way is blocked, Move() calls a handler that may have changed the character's state.
  if (Invalid) return;
  // Running starts above 4 but ends only at 1.5. The gap keeps the character from switching to and
  // fro near one limit. Characters with a run speed of 0 keep walking.
  if (character->runSpeed > 0 && EffortLeft(*character) > 4) {
    character->ChangeState(std::make_shared<CharacterStateRun>());
  }
}

void CharacterStateRun::Enter() {
  StartGait("run01", reset);
  character->SetAnimationSpeed(character->MoveSpeed());
}

void CharacterStateRun::Leave() { character->SetAnimationSpeed(1); }

void CharacterStateRun::Update() {
  PlayRunSound(engine::Clock::DeltaTime());
  // Speeds up from walking to running within a third of a second. With speeds of 2 and 5, it is
  // 3.5 after a sixth of a second. Goals farther than 16 units away add another 35 %.
  float speed = engine::Lerp(character->walkSpeed, character->runSpeed, StateTime() * 3);
  character->Move(speed * character->MoveSpeed() * (character->distanceToStop > 16 ? 1.35f : 1));
  if (!Invalid && EffortLeft(*character) <= 1.5f) character->ChangeState(std::make_shared<CharacterStateWalk>());
}

CharacterStateTurn::CharacterStateTurn(float targetAngle, Core::Action<> completeHandler, Core::Action<> cancelHandler)
    : CharacterState(E_CHARACTER_STATE::TURN),
      targetAngle(targetAngle),
      completeHandler(std::move(completeHandler)),
      cancelHandler(std::move(cancelHandler)) {}

engine::Routine CharacterStateTurn::Run() {
  float initialAngle = character->currentAngle;
  float turn = engine::DeltaAngle(initialAngle, targetAngle);
  // Smaller turns are made without steps.
  if (std::abs(turn) > 25) character->ChangeCharacterAnimation("walk01");
  // Turns the target angle for 70 % of the way. The body follows that angle by itself and finishes the turn.
  for (;; co_yield nullptr) {
    t += kTurnsOnTheSpot * engine::Clock::DeltaTime();
    // Reached after 0.7 / 2.5 = 0.28 seconds, whatever the angle.
    if (t >= 0.7f) break;
    character->targetAngle = std::fmod(initialAngle + t * turn, 360.f);
  }
  // Marks the turn as complete before the handler runs. The handler may change the state, and
  // Leave() would otherwise report a cancelled turn.
  t = 1;
  character->targetAngle = targetAngle;
  // The handler is emptied before the call, so it can't run twice. If it has set a new state,
  // going back to idling would throw that state away.
  if (auto completed = std::exchange(completeHandler, nullptr)) completed();
  if (!Invalid) BackToIdle();
}

// Leaving before t is 1 means that the turn was interrupted.
void CharacterStateTurn::Leave() {
  if (auto canceled = std::exchange(cancelHandler, nullptr); canceled && t < 1) canceled();
}

// `target` is read at once and must not be empty here. Its place is stored as well, so that the
// state can go on if the target disappears later.
CharacterStateKeepDistance::CharacterStateKeepDistance(E_CHARACTER_STATE id, engine::Ref<PhysicalObject> target,
                                                       float minDistance, float retargetDistance)
    : CharacterStateKeepDistance(
          id, MathFunctions::GetWorldPhysicPosByLogicPos(target->currentPosition, target->currentHeight), minDistance,
          retargetDistance) {
  this->target = target;
}

CharacterStateKeepDistance::CharacterStateKeepDistance(E_CHARACTER_STATE id, const engine::Vector3& place,
                                                       float minDistance, float retargetDistance)
    : CharacterStateMoveBase(id),
      staticTargetPos(place),
      minDistance(minDistance),
      retargetDistance(retargetDistance) {}

void CharacterStateKeepDistance::Leave() { character->UpdateTargetAngle(OtherPosition()); }

engine::Vector2 CharacterStateKeepDistance::OtherPosition() const {
  return target ? target->currentPosition : MathFunctions::GetLogicPosByPhysicPos(staticTargetPos);
}

// Puts the goal on the line between the two, `minDistance` away from the other. With the other at
// (10, 0) and a distance of 2, a character at (0, 0) goes forward to (8, 0), and one at (9, 0)
// backs off to the same point. The other's place is stored anew each time, as the fallback for
// OtherPosition().
void CharacterStateKeepDistance::ChooseGoal() {
  engine::Vector2 other = OtherPosition();
  staticTargetPos = MathFunctions::GetWorldPhysicPosByLogicPos(other, 0);
  targetLogicPos = other - (other - character->currentPosition).Normalized() * minDistance;
}

bool CharacterStateKeepDistance::HasArrived() const { return character->distanceToStop <= 0; }

bool CharacterStateKeepDistance::IsTooNear() const {
  // The tolerance of 0.1 keeps a character that stopped just short of the exact distance from
  // setting off again.
  return engine::Distance(character->currentPosition, OtherPosition()) < minDistance - 0.1f;
}

// Measures from the goal to the other, not from the character. A fresh goal is already
// `minDistance` away, so `retargetDistance` has to be larger, or the goal would be chosen anew in
// each frame.
bool CharacterStateKeepDistance::IsGoalStale() const {
  return engine::Distance(targetLogicPos, OtherPosition()) > retargetDistance;
}

void CharacterStateKeepDistance::Approach() {
  // A walker starts to run with more than 3 units left, and a runner slows down at 1, so the gait
  // doesn't flicker between them.
  if (isRunning ? character->distanceToStop <= 1 : character->distanceToStop > 3 && character->runSpeed > 0) {
    isRunning = !isRunning;
    StartGait(isRunning ? "run01" : "walk01", false);
  }
  character->Move(isRunning ? character->runSpeed : character->walkSpeed);
  isRunning ? PlayRunSound(engine::Clock::DeltaTime()) : PlayWalkSound(engine::Clock::DeltaTime());
}

void CharacterStateFollow::Enter() {
  Aim();
  StartGait("walk01", reset);
}

void CharacterStateFollow::Aim() {
  ChooseGoal();
  character->UpdateTargetPosition(targetLogicPos);
}

void CharacterStateFollow::Update() {
  // Having arrived isn't enough: if the other has come closer meanwhile, a new goal is chosen
  // instead.
  if (HasArrived() && !IsTooNear()) return BackToIdle();
  if (HasArrived() || IsGoalStale()) Aim();
  Approach();
}

void CharacterStateStepAway::Enter() {
  Aim();
  SetOff();
}

void CharacterStateStepAway::Aim() {
  ChooseGoal();
  GridPos cell(targetLogicPos);
  // A goal on a blocked cell is dropped. The character keeps its old target, and a later update
  // may try again.
  if (!GridSystem::Instance().IsWalkable(character->isOutdoor, cell.gridX, cell.gridY)) return;
  character->UpdateTargetPosition(targetLogicPos);
  decideAwayPosition = true;
}

void CharacterStateStepAway::SetOff() {
  // The gait starts once, and not before there is a way to go, so a character without a usable
  // goal doesn't walk on the spot.
  if (hasSetOff_ || HasArrived()) return;
  hasSetOff_ = true;
  StartGait("walk01", reset);
}

void CharacterStateStepAway::Update() {
  // If no goal has been accepted yet, the state lasts a tenth of a second before it may end.
  if (HasArrived() && !IsTooNear() && (decideAwayPosition || StateTime() > 0.1f)) return BackToIdle();
  // At the goal, only being too near calls for a new one. On the way, only a stale goal does.
  if (HasArrived() ? IsTooNear() : IsGoalStale()) Aim();
  SetOff();
  if (hasSetOff_) Approach();
}
