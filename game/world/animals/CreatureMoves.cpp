/*
 * Moves a creature straight to a point or along a path. InternalMoveTo() asks the seeker for a
 * path, OnPathComplete() receives it, and MovePath() stores its points with the distance left from
 * each. After that UpdatePathMove() picks a point to aim at in every update and Advance() takes
 * the step with the right gait. Handlers are taken out of their fields before they run, so that a
 * handler can start the next move.
 */
#include "engine/pathfinding/FunnelModifier.h"
#include "engine/pathfinding/Path.h"
#include "engine/pathfinding/PathSeeker.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/time/Clock.h"
#include "game/foundation/LayerDef.h"
#include "game/world/animals/CreatureObject.h"
#include "game/world/helpers/MathFunctions.h"

#include <algorithm>

using engine::Vector2;
using engine::Vector3;

namespace {

constexpr float kTurnOnTheSpotFrom = 25;  // degrees
constexpr int kTownPaths = 1, kRoomPaths = 2;

}  // namespace

void CreatureObject::PreparePathMove() {
  GOHelper::GetOrAddComponent<engine::PathSeeker>(object);
  GOHelper::GetOrAddComponent<engine::FunnelModifier>(object);
}

void CreatureObject::MoveTo(float x, float y, Handler stopHandler) {
  // The same handler serves for arrival and cancelling, so the caller hears of the end of the move
  // either way.
  if (GetComponent<engine::PathSeeker>()) return InternalMoveTo(x, y, 0, stopHandler, stopHandler);
  UpdateTargetPosition(Vector2(x, y));
  moveStopHandler = std::move(stopHandler);
  moveType = MoveType::Ground_OnePoint;
}

void CreatureObject::MoveToTransform(engine::SceneObject* target, Handler stopHandler) {
  UpdateTargetPosition(target->Position());
  // Arrival is handled in two stages. The first handler sets the angle and stores the real one,
  // which UpdateOnePointMove() runs in a later update, once at most 25 degrees are left to turn.
  // `yaw` stands in if the target has gone by then.
  moveStopHandler =
      GOAction<>::New(object)->OnLive([this, stopHandler, target = engine::Ref(target), yaw = target->Angles().y] {
        targetAngle = target ? target->Angles().y : yaw;
        moveStopHandler = stopHandler;
      });
  moveType = MoveType::Ground_OnePoint;
}

// Leaves the handlers stored, so UpdatePathMove() can still run the stop handler afterwards.
void CreatureObject::Stop() {
  moveType = MoveType::None;
  distanceToStop = distanceToTarget = 0;
  targetPosition = targetPositionOrigin = currentPosition;
  targetReached = true;
}

void CreatureObject::RunStopHandler() {
  if (Handler handler = std::exchange(moveStopHandler, nullptr)) handler->Do();
}

void CreatureObject::SetGait(InternalAnimState gait) {
  // The clip starts only when the gait changes; otherwise it would begin again in every update.
  if (std::exchange(animState, gait) == gait) return;
  ChangeAnimation(gait == InternalAnimState::Run ? animClipRun : animClipWalk, false, 0);
}

// Two thresholds keep the gait from flickering. With a run threshold of 5 and a walk threshold of
// 2, a walking creature begins to run at 5.1 and keeps running at 3, while one that walks at 3
// goes on walking. A run speed of 0 means that it never begins to run.
void CreatureObject::Advance() {
  using enum InternalAnimState;
  bool runs = animState == Run ? distanceToStop >= walkThreshold
                               : animState == Walk && runSpeed > 0 && distanceToStop > runThreshold;
  SetGait(runs ? Run : Walk);
  Move(runs ? runSpeed : walkSpeed);
  UpdatePhysics(true);
}

void CreatureObject::UpdateOnePointMove() {
  float turn = std::abs(AngleToTurn());
  // A large turn is made on the spot: the walk clip plays, but there is no step. Smaller turns are
  // made on the way.
  if (turn > kTurnOnTheSpotFrom) {
    SetGait(InternalAnimState::Walk);
    return UpdatePhysics(true);
  }
  if (distanceToStop > 0) return Advance();
  if (turn > 0) UpdatePhysics(true);
  UpdateAnimState();
  // The handler comes last, so a clip or a move that it starts is not replaced in this update.
  RunStopHandler();
}

void CreatureObject::InternalMoveTo(float x, float y, float stopDistance, Handler onReached, Handler onCanceled) {
  // Ends the previous move, whose handler must not run twice.
  if (moveStopHandler == pathReachedAction) moveStopHandler = nullptr;
  if (Handler replaced = std::exchange(pathCanceledAction, nullptr)) replaced->Do();
  pathReachedAction = std::move(onReached);
  pathCanceledAction = std::move(onCanceled);
  Path.clear();

  auto* seeker = GOHelper::GetOrAddComponent<engine::PathSeeker>(object);
  Vector2 from = MathFunctions::GetLogicPosByPhysicPos(object->Position());
  // A creature that is near enough arrives at once, within this call. With a stop distance of 2
  // and a target 1.5 away there is no search, and a pending one is cancelled so that it cannot
  // start a move later.
  if (stopDistance >= engine::Distance(from, Vector2(x, y))) {
    seeker->CancelPath();
    return OnTargetReached();
  }
  pathTargetPosition = {x, y};
  auto take = [this, stopDistance](const engine::Path& found) {
    OnPathComplete(pathTargetPosition, found, stopDistance);
  };
  // The seeker works in world axes: logic y becomes z, and the height is 0.
  seeker->StartPath({from.x, 0, from.y}, {x, 0, y}, engine::Guarded(this, take), isOutdoor ? kTownPaths : kRoomPaths);
}

void CreatureObject::OnPathComplete(Vector2 requested, const engine::Path& found, float stopDistance) {
  if (found.Failed()) {
    // The call names the base class, so an override of OnTargetCanceled() does not run here.
    // Derived classes learn of the failure through OnPathNotFound().
    CreatureObject::OnTargetCanceled();
    return OnPathNotFound(requested);
  }
  std::vector<Vector3> points = found.points;
  // Ends less than 0.01 apart, 0.0001 when squared, count as arrived. A path of a single point is
  // still walked.
  if (points.empty() || (points.size() > 1 && (points.front() - points.back()).SquareLength() < 0.0001f)) {
    return OnTargetReached();
  }
  for (Vector3& point : points) std::swap(point.y, point.z);
  // `moveStopHandler` becomes a copy of `pathReachedAction`. The comparisons of the two tell a
  // searched path from one that was given to MovePath() directly.
  MovePath(std::move(points), stopDistance, pathReachedAction);
}

void CreatureObject::OnTargetReached() {
  Stop();
  // The cancel handler goes first, otherwise a new move begun by the reached handler would cancel
  // the one that has just ended.
  pathCanceledAction = nullptr;
  if (Handler reached = std::exchange(pathReachedAction, nullptr)) reached->Do();
}

void CreatureObject::OnTargetCanceled() {
  pathReachedAction = nullptr;
  if (Handler canceled = std::exchange(pathCanceledAction, nullptr)) canceled->Do();
}

void CreatureObject::MovePath(std::vector<Vector3> points, float stopDistance, Handler stopHandler) {
  if (points.empty()) return;
  Path = std::move(points);
  for (Vector3& point : Path)
    point.z = MathFunctions::GetRaycastHeightByLogicPos(point.XY(), LayerDef::maskForTouchMove);
  PathDistancesToTarget.assign(Path.size(), 0);
  // Sums the way from the end backwards: for (0,0), (3,0), (3,4) the distances are 7, 4 and 0.
  for (std::size_t i = Path.size() - 1; i-- > 0;) {
    PathDistancesToTarget[i] = PathDistancesToTarget[i + 1] + engine::Distance(Path[i].XY(), Path[i + 1].XY());
  }
  float length = PathDistancesToTarget.front();
  // If the whole way is within the stop distance, the creature still goes 0.1 of it: a way of 3
  // with a stop distance of 5 gives 2.9.
  pathStopAtDistance = length > stopDistance ? stopDistance : length - 0.1f;
  currentWaypointIndex = 0;
  targetReached = false;
  UpdateTargetPosition(Path.front().XY());
  moveStopHandler = std::move(stopHandler);
  moveType = MoveType::Ground_Path;
}

void CreatureObject::UpdatePathMove() {
  FollowPath();
  if (distanceToStop > 0) return Advance();

  if (AngleToTurn() != 0) UpdatePhysics(true);
  UpdateAnimState();
  if (!targetReached) return;
  Stop();
  // The creature has arrived, so the next move must not cancel this one.
  if (moveStopHandler == pathReachedAction) pathReachedAction = pathCanceledAction = nullptr;
  RunStopHandler();
}

void CreatureObject::FollowPath() {
  if (!Path.empty()) {
    distanceToStop = distanceToTarget = StepAlongPath(currentPosition);
  } else if (distanceToStop > 0.0001f) {
    // InternalMoveTo() clears the path while the seeker searches, so the creature stands until the
    // new one arrives.
    Stop();
  }
}

// Aims ahead of the nearest point on the segment, but less far the more the creature has strayed.
// On a segment of length 10, at 4 along it and 0.4 beside it, a `forwardLook` of 1 gives a lead of
// 0.6 and an aim at 4.6. From a distance of 1 it heads for the nearest point itself.
Vector2 CreatureObject::LookAhead(Vector2 position, Vector2 start, Vector2 end) const {
  float length = engine::Distance(start, end);
  if (length == 0) return start;
  float part = engine::Clamp01(MathFunctions::GetNearestPointFactor(start, end, position));
  float offTheWay = engine::Distance(position, engine::Lerp(start, end, part));
  return engine::Lerp(start, end,
                      engine::Clamp01(part + engine::Clamp(forwardLook - offTheWay, 0, forwardLook) / length));
}

float CreatureObject::StepAlongPath(Vector2 position) {
  // A single point has no segment, so the present position becomes the start of the path. Both
  // lists must grow together.
  if (Path.size() == 1) {
    PathDistancesToTarget.insert(PathDistancesToTarget.begin(), engine::Distance(position, Path.front().XY()));
    Path.insert(Path.begin(), Vector3(position));
  }
  std::size_t& index = currentWaypointIndex;
  std::size_t last = Path.size() - 1;
  index = std::clamp<std::size_t>(index, 1, last);
  // Passes each corner that is close enough, but never the last point.
  for (; index < last && engine::Distance(position, Path[index].XY()) < pickNextWaypointDist; ++index) {
    lastFoundWaypointPosition = Vector3(position);
    lastFoundWaypointTime = engine::Clock::Time();
  }

  Vector2 corner = Path[index].XY(), aim = LookAhead(position, Path[index - 1].XY(), corner);
  float remaining = PathDistancesToTarget[index] + engine::Distance(position, aim);
  bool isStopNear = remaining < pathStopAtDistance;
  if (isStopNear) aim = corner + (position - corner).Normalized() * (pathStopAtDistance - remaining);
  UpdateTargetPosition(aim);

  float left = PathDistancesToTarget[index] + engine::Distance(position, corner) - pathStopAtDistance;
  bool isAtAim = engine::Distance(position, aim) <= endReachedDistance;
  // Being at the aim on the last segment also ends the way. A path of length 0 needs this: its
  // stop distance is -0.1, so `left` stays at 0.1 even on the point itself.
  if (left > endReachedDistance && !(isAtAim && (isStopNear || index == last))) return left;
  targetReached = true;
  return 0;
}

bool CreatureObject::CheckCollision(Vector2& nextTarget, float moveDelta, Vector2& nextPosition,
                                    std::uint32_t layerMask) {
  Vector3 from = MathFunctions::GetWorldPhysicPosByLogicPos(currentPosition, currentHeight);
  Vector3 to = MathFunctions::GetWorldPhysicPosByLogicPos(nextTarget, currentHeight);
  // Only when the sphere hits something on the way does the base class decide.
  if (engine::Physics::SphereCast(engine::Ray(from + Vector3::Up() * 1.2f, (to - from).Normalized()), sphereCastRadius,
                                  engine::Distance(from, to) + moveDelta, static_cast<int>(layerMask))) {
    return OverlayObject::CheckCollision(nextTarget, moveDelta, nextPosition, layerMask);
  }
  auto grounds = moveType == MoveType::Ground_Path ? LayerDef::maskForAllPathCollision : LayerDef::maskForAllCollision;
  // The ray starts 1 above the next target and is 5 long, so it looks for ground down to 4 below
  // it. The result is false only if it meets a mountable layer.
  engine::RayHit below =
      engine::Physics::Raycast(engine::Ray(to + Vector3::Up(), -Vector3::Up()), FallingHeight, grounds);
  return !below || !(LayerDef::Mask(below.collider->object->Layer()) & LayerDef::maskForMountableCollision);
}
