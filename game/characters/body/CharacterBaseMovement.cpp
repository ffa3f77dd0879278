#include "game/characters/CharacterBase.h"

#include "engine/math/Numbers.h"
#include "engine/pathfinding/PathSeeker.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "game/characters/looks/CharacterFootDust.h"
#include "game/characters/states/BasicStates.h"
#include "game/data/DataManager.h"
#include "game/foundation/LayerDef.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"

namespace {

// Whether the first object under the point can be stood on.
bool IsFooting(const engine::Vector3& point, float depth, std::uint32_t layerMask) {
  engine::Vector3 up = engine::Vector3::Up();
  auto hit = engine::Physics::Raycast({point + up, -up}, depth, static_cast<int>(layerMask));
  return hit && (LayerDef::Mask(hit.collider->object->Layer()) & LayerDef::maskForMountableCollision) != 0;
}

engine::Vector3 LevelDirection(const engine::Vector3& direction) {
  return engine::Vector3(direction.x, 0, direction.z).Normalized();
}

// A path may end nearer to a wall or to the water than a character can get. A character that is blocked within this
// distance of the end has arrived.
constexpr float kAsNearAsOneGets = 0.75f;
// A blocked character is pushed back by the length of its step, but not by more than this. After a long frame, it would
// otherwise jump away from the obstacle by several cells.
constexpr float kLongestPushBack = 0.25f;

}  // namespace

float CharacterBase::MoveSpeed() const {
  bool byJoystick = IsPlayer() && UIManager::Instance().State.Value() == UIState::Joystick;
  return moveSpeed * (byJoystick ? 1.5f : 1) * (FastMoveMode ? 1.5f : 1);
}

void CharacterBase::UpdateSpeedControl(float heightBefore, float heightAfter) {
  float recovery = speedControl < 1 ? engine::Clock::DeltaTime() : 0;
  speedControl = engine::Clamp(speedControl + recovery - std::max(heightAfter - heightBefore, 0.f), 0.5f, 1);
  distanceToHeight = std::abs(currentHeight - targetHeight);
}

void CharacterBase::Move(float speed) {
  float step = engine::Clock::DeltaTime() * speed * speedControl;
  if (currentPosition == targetPosition || !(step > 0)) return;
  bool onPath = moveType == MoveType::Path;
  // In a long frame, the character would otherwise walk past the place where it is to stop.
  if (onPath) step = std::min(step, distanceToStop + endReachedDistance);
  mileage += step;

  auto next = engine::MoveTowards(engine::Vector3(currentPosition), engine::Vector3(targetPosition), step).XY();
  const Grid* cell = GridSystem::Instance().GetGrid(isOutdoor, GridPos(next));
  currentGrid = cell ? std::optional(*cell) : std::nullopt;

  if (CheckCollision(next, std::min(step, kLongestPushBack), currentPosition,
                     onPath ? LayerDef::maskForMovePathCollision : LayerDef::maskForMoveCollision)) {
    OnCollision(targetPosition, targetHeight);
    targetPosition = currentPosition;
    if (onPath && distanceToStop <= kAsNearAsOneGets) {
      targetReached = true;
      OnTargetReached();
    } else if (onPath) {
      auto* seeker = GetComponent<engine::PathSeeker>();
      // The obstacle may have been loaded or placed after the path was found, so there may be another path.
      pathRequested = seeker && seeker->AskAgain(MathFunctions::GetWorldPhysicPosByLogicPos(currentPosition, 0));
      if (pathRequested) {
        ++pathRequestID;
        StopMove(false);
        OnStopPathMove();
      } else {
        StopPathMove(false);
      }
    }
  } else {
    currentPosition = next;
  }
  heightChanged = transformChanged = true;
  GenerateFootDust(currentGrid ? &*currentGrid : nullptr);
}

bool CharacterBase::CheckCollision(engine::Vector2& nextTargetPos, float moveDelta, engine::Vector2& nextPos,
                                   std::uint32_t layerMask) {
  auto from = MathFunctions::GetWorldPhysicPosByLogicPos(currentPosition, currentHeight);
  auto to = MathFunctions::GetWorldPhysicPosByLogicPos(nextTargetPos, currentHeight);
  engine::Ray chest{from + engine::Vector3::Up() * 1.2f, LevelDirection(to - from)};
  float reach = engine::Distance(from, to) + moveDelta;
  auto hit = engine::Physics::SphereCast(chest, sphereCastRadius, reach, static_cast<int>(layerMask));
  if (hit && moveType == MoveType::Path) {
    // Paths pass nearer to things than a character is wide. So only an obstacle on the path itself blocks the
    // character, and not the wall at which the path ends.
    engine::Ray waist{chest.origin - engine::Vector3::Up() * sphereCastRadius, chest.direction};
    float ahead = engine::Distance(currentPosition, targetPosition) - collisionSpace;
    if (distanceToStop <= kAsNearAsOneGets) ahead = sphereCastRadius + reach;
    if (!engine::Physics::Raycast(waist, ahead, static_cast<int>(layerMask))) hit = {};
  }
  if (hit) {
    auto retreat = hit.point + LevelDirection(hit.normal) * (moveDelta + sphereCastRadius + collisionSpace);
    if (IsFooting(retreat, engine::Physics::kAnyDistance, LayerDef::maskForAllCollision)) {
      nextPos = MathFunctions::GetLogicPosByPhysicPos(retreat);
    }
    return true;
  }
  return !IsFooting(to, FallingHeight,
                    moveType == MoveType::Path ? LayerDef::maskForAllPathCollision : LayerDef::maskForAllCollision);
}

void CharacterBase::UpdateGravity(bool smooth) {
  if (!useGravity) return;
  constexpr auto kGround = LayerDef::maskForMountableCollision;
  targetHeight = MathFunctions::GetCharacterHeightByLogicPos(currentPosition, currentHeight, characterSize, kGround);
  if (targetHeight <= MathFunctions::InvalidHeight) {
    targetHeight = isOutdoor ? MathFunctions::GetRaycastHeightByLogicPos(currentPosition, kGround) : 0;
  }

  if (smooth && targetHeight < currentHeight) {
    currentGravity += engine::Clock::DeltaTime() * gravitySpeed;
    currentHeight -= engine::Clock::DeltaTime() * currentGravity;
  }
  if (!smooth || targetHeight > currentHeight) {
    currentHeight = targetHeight;
    currentGravity = 0;
    heightChanged = false;
  }
  transformChanged = true;
}

void CharacterBase::UpdatePhysicPos(bool smooth) {
  if (onRiding) return;
  transformChanged = false;
  engine::Vector3 place = IsOnlyRotating ? engine::Vector3(currentPosition.x, currentPosition.y, currentHeight)
                                         : MathFunctions::GetWorldPhysicPosByLogicPos(currentPosition, currentHeight);
  engine::Vector3 shown = object->Position();
  if ((place - shown).SquareLength() >= 1e-10f) {
    float step = engine::Distance(shown, place) * engine::Clock::DeltaTime() * 20;
    object->SetPosition(smooth ? engine::MoveTowards(shown, place, step) : place);
    directionChanged = true;
    // The model follows with a short delay, and still has to catch up after the last step.
    transformChanged = engine::Distance(object->Position(), place) > 0.001f;
  }
  if (std::exchange(directionChanged, false)) object->SetAngles({0, currentAngle, 0});
}

void CharacterBase::StopMove(bool lookAtCamera) {
  // Whoever stopped while getting off the ferry would fall into the sea when it leaves.
  if (GetCurrentCharacterState() == E_CHARACTER_STATE::TRAIN_GET_OFF) return;
  distanceToStop = distanceToTarget = PathStopAtDistance = 0;
  targetPositionOrigin = targetPosition = currentPosition;
  if (GetCurrentCharacterState() == E_CHARACTER_STATE::TURN) ChangeState(std::make_shared<CharacterStateIdle>());
  if (auto* camera = lookAtCamera ? engine::Camera::Main() : nullptr) UpdateTargetAngle(camera->object->Position());
  GenerateFootDust(currentGrid ? &*currentGrid : nullptr);
}

void CharacterBase::GenerateFootDust(const Grid* grid) {
  if (!footDust) return;
  auto ground = GridAttributes::None;
  if (grid && distanceToStop > 1.5f) {
    bool isCovered = grid->TestOccupant(GridOccupants::Farm | GridOccupants::FloorTile);
    ground = isCovered ? GridAttributes::MatGround : grid->MatrialAttribute();
  }
  footDust->Step(ground);
}

bool CharacterBase::IsArrived(bool tolerant) const {
  using enum E_CHARACTER_STATE;
  bool hasWaypointsLeft = moveType == MoveType::Waypoint && waypointPlayMode == WaypointPlayMode::Once &&
                          waypointTimer < static_cast<float>(waypoints.size()) - 1;
  if (pathRequested || hasWaypointsLeft) return false;
  E_CHARACTER_STATE state = GetCurrentCharacterState();
  return distanceToTarget <= (tolerant ? 0.05f : 0.0001f) &&
         std::abs(engine::DeltaAngle(currentAngle, targetAngle)) <= 1 &&
         (state == IDLE || state == IDLE_LOOK_AT || (tolerant && state == WALK));
}

void CharacterBase::StandInPlace() { SetFixedMoveType(); }

void CharacterBase::SetFixedMoveType() {
  moveType = MoveType::Fixed;
  waypoints = {engine::Vector3(currentPosition.x, currentPosition.y, currentHeight)};
  StopMove(false);
}

void CharacterBase::Follow(engine::SceneObject* target) {
  moveType = MoveType::Follow;
  followTarget = target ? target->GetComponent<PhysicalObject>() : nullptr;
  ignoreFollowRange = true;
}

void CharacterBase::TurnTo(float angle, Core::Action<> onComplete, Core::Action<> onCancel) {
  ChangeState(std::make_shared<CharacterStateTurn>(angle, std::move(onComplete), std::move(onCancel)), true);
}

void CharacterBase::TurnTo(const engine::Vector3& target, Core::Action<> onComplete, Core::Action<> onCancel) {
  float angle = MathFunctions::GetTargetAngle(currentPosition, MathFunctions::GetLogicPosByPhysicPos(target));
  if (isOutdoor == DataManager::Instance().IsOutdoor()) {
    return TurnTo(angle, std::move(onComplete), std::move(onCancel));
  }
  // The character is not where the player is, so nobody sees it turn.
  targetAngle = angle;
  ForceUpdatePhysics();
  if (onComplete) onComplete();
}

void CharacterBase::WarpTo(engine::Vector2 target) {
  StopPathMove(false);
  ChangeState(std::make_shared<CharacterStateIdle>());
  SetPosition(target);
  SetHeight(MathFunctions::GetRaycastHeightByLogicPos(target, LayerDef::maskForGroundHeight));
  ForceUpdatePhysics();
}
