/*
 * Walks a character to a target along a searched path, or along timed waypoints. The MoveTo
 * variants end in one call that first gets the character off its prop and then runs BeginMove,
 * which stores the callbacks and starts the search. The result arrives in OnPathComplete, and
 * TakePath turns it into logic positions with precomputed distances. From then on FollowPath has
 * to be called repeatedly: it shifts the aim ahead of the character and reports the distance left.
 * A move ends through OnTargetReached or OnTargetCanceled, which empty the shared callback fields
 * before running a callback, because that callback may start the next move.
 */
#include "game/characters/CharacterBase.h"

#include "engine/pathfinding/Path.h"
#include "engine/pathfinding/PathSeeker.h"
#include "engine/platform/time/Clock.h"
#include "game/characters/states/BasicStates.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/curves/Curves.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/helpers/MathFunctions.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int kOutdoorGraph = 1, kRoomGraph = 2;

// Whether a character in this state follows its path. In any other state it waits.
bool IsFreeToWalk(E_CHARACTER_STATE state) {
  using enum E_CHARACTER_STATE;
  return state == IDLE || state == WALK || state == RUN || state == TRAIN_GET_ON;
}

// A logic position has no height, so a raycast against the given layers supplies the physical
// point that is tested.
bool IsGroundOnScreen(engine::Vector2 point, std::uint32_t layerMask) {
  auto& widgets = WidgetManager::Instance();
  return GUIUtil::IsInScreen(widgets.GetWidth(), widgets.GetHeight(),
                             MathFunctions::GetRayCastPhysicPosByLogicPos(point, layerMask));
}

// A null action stays null, because the callers test the result to decide whether there is
// anything to run.
CharacterBase::BoundAction BindToCharacter(engine::SceneObject* character, Core::Action<> action) {
  return action ? GOAction<>::New(character)->OnLive(std::move(action)) : nullptr;
}

// Wrapping a null action in a lambda would make it look set and then dereference null when run, so
// null is passed on as null.
Core::Action<> AsPlainAction(CharacterBase::BoundAction action) {
  return action ? Core::Action<>([action] { action->Do(); }) : nullptr;
}

}  // namespace

// The move itself may start later, after the character has got up from its prop. Both callbacks
// are therefore bound here and carried along in the lambda.
void CharacterBase::MoveTo(const engine::Vector3& target, float stopDistance, Core::Action<> onReached,
                           Core::Action<> onCanceled, ReleasePropOptions releaseOptions, MoveToOptions moveOptions) {
  BoundAction reached = BindToCharacter(object, std::move(onReached));
  BoundAction canceled = BindToCharacter(object, std::move(onCanceled));
  auto move = [=, self = engine::Ref(this)] {
    self->BeginMove(target, stopDistance, reached, canceled, moveOptions, false);
  };
  // False means that BeginMove will not run for this request. The new cancel callback is then
  // called directly, and the callbacks of a move already under way stay untouched.
  if (!ReleasePropAndDoAction(target, move, releaseOptions) && canceled) canceled->Do();
}

void CharacterBase::MoveTo(const engine::Vector3& target, float stopDistance, BoundAction onReached,
                           BoundAction onCanceled, ReleasePropOptions releaseOptions) {
  MoveTo(target, stopDistance, AsPlainAction(onReached), AsPlainAction(onCanceled), releaseOptions);
}

void CharacterBase::MoveTo(const engine::Vector3& target, float stopDistance,
                           std::shared_ptr<CharacterState> stateOnArrival, ReleasePropOptions releaseOptions,
                           MoveToOptions moveOptions) {
  auto enter = [self = engine::Ref(this), stateOnArrival] { self->ChangeState(stateOnArrival); };
  MoveTo(target, stopDistance, enter, nullptr, releaseOptions, moveOptions);
}

void CharacterBase::MoveTo(const engine::Vector3& target, ReleasePropOptions releaseOptions,
                           MoveToOptions moveOptions) {
  MoveTo(target, 0, Core::Action<>(), Core::Action<>(), releaseOptions, moveOptions);
}

void CharacterBase::MoveToTransform(engine::SceneObject* socket, bool turnToBackward, Core::Action<> onReached,
                                    Core::Action<> onCanceled, ReleasePropOptions releaseOptions,
                                    MoveToOptions moveOptions) {
  // The angle is worked out on arrival, so a socket that has turned in the meantime still gives
  // the right direction. The yaw saved here stands in if the socket is gone by then. The position,
  // in contrast, is read once, at the call.
  auto angle = [socket = engine::Ref(socket), yaw = socket->Angles().y, turnToBackward] {
    return (socket ? socket->Angles().y : yaw) + (turnToBackward ? 180.f : 0.f);
  };
  MoveAndTurn(socket->Position(), 0, angle, std::move(onReached), std::move(onCanceled), releaseOptions, moveOptions);
}

void CharacterBase::MoveToTransform(engine::SceneObject* socket, bool turnToBackward, BoundAction onReached,
                                    BoundAction onCanceled, ReleasePropOptions releaseOptions,
                                    MoveToOptions moveOptions) {
  MoveToTransform(socket, turnToBackward, AsPlainAction(onReached), AsPlainAction(onCanceled), releaseOptions,
                  moveOptions);
}

void CharacterBase::MoveAndTurnToward(const engine::Vector3& target, float stopDistance, float angle,
                                      bool turnToBackward, Core::Action<> onReached, Core::Action<> onCanceled,
                                      ReleasePropOptions releaseOptions, MoveToOptions moveOptions) {
  // Here the angle is fixed at the call. It is not wrapped: 270 becomes 450.
  if (turnToBackward) angle += 180;
  MoveAndTurn(
      target, stopDistance, [angle] { return angle; }, std::move(onReached), std::move(onCanceled), releaseOptions,
      moveOptions);
}

void CharacterBase::MoveAndTurn(const engine::Vector3& target, float stopDistance, Core::Func<float> angle,
                                Core::Action<> onReached, Core::Action<> onCanceled, ReleasePropOptions releaseOptions,
                                MoveToOptions moveOptions) {
  // onReached goes to the turn state and not to the move, so arriving at the place does not yet
  // count as done. onCanceled serves both phases: OnTargetReached drops the move's copy before
  // this lambda runs, and the turn gets its own.
  auto turn = [=, self = engine::Ref(this)] {
    self->ChangeState(std::make_shared<CharacterStateTurn>(angle(), onReached, onCanceled), onCanceled);
  };
  MoveTo(target, stopDistance, turn, onCanceled, releaseOptions, moveOptions);
}

void CharacterBase::ManualSyncMoveTo(const engine::Vector3& target, float stopDistance, Core::Action<> onReached) {
  auto move = [=, self = engine::Ref(this), reached = BindToCharacter(object, std::move(onReached))] {
    self->BeginMove(target, stopDistance, reached, nullptr, MoveToOptions::None, true);
  };
  ReleasePropAndDoAction(target, move, ReleasePropOptions::None);
}

void CharacterBase::BeginMove(const engine::Vector3& target, float stopDistance, BoundAction onReached,
                              BoundAction onCanceled, MoveToOptions options, bool manualSync) {
  // The previous move's cancel callback runs before its fields are overwritten, and it is taken
  // out of the field first so that it cannot run twice. The previous reached callback is dropped
  // without a call.
  if (auto replaced = std::exchange(pathCanceledAction, nullptr)) replaced->Do();
  if (IsPlayer()) UIManager::Instance().ClearMoveTarget();
  ++pathRequestID;
  pathReachedAction = std::move(onReached);
  pathCanceledAction = std::move(onCanceled);
  manualSyncMove = manualSync;
  FastMoveMode = false;
  Path.clear();
  // Already close enough: with a stopDistance of 2 and a target 1.5 away, the move is over without
  // a search. A stopDistance of 0 also passes when the character stands exactly on the target.
  if (stopDistance >= engine::Distance(object->Position(), target)) {
    // A search left over from the previous move could otherwise deliver its path after this
    // arrival and set the character walking again.
    CancelPathSearch();
    return OnTargetReached();
  }

  pathTargetPosition = MathFunctions::GetLogicPosByPhysicPos(target);
  pathRequested = true;
  // Allows one new warp for this move.
  warped = false;
  auto take = [=, self = engine::Ref(this)](const engine::Path& found) {
    if (self) self->OnPathComplete(found, stopDistance, options);
  };
  GOHelper::GetOrAddComponent<engine::PathSeeker>(object)->StartPath(
      MathFunctions::GetWorldPhysicPosByLogicPos(currentPosition, 0),
      MathFunctions::GetWorldPhysicPosByLogicPos(pathTargetPosition, 0), take, isOutdoor ? kOutdoorGraph : kRoomGraph);
}

void CharacterBase::CancelPathSearch() {
  if (auto* seeker = GetComponent<engine::PathSeeker>()) seeker->CancelPath();
  pathRequested = false;
}

void CharacterBase::OnPathComplete(const engine::Path& found, float stopDistance, MoveToOptions options) {
  pathRequested = false;
  bool showTarget = HasOption(options, MoveToOptions::ShowTarget);
  if (found.Failed()) {
    // The cancel callback below may start another move, which overwrites pathTargetPosition. The
    // copy keeps the target that could not be reached.
    engine::Vector2 requested = pathTargetPosition;
    manualSyncMove = false;
    if (showTarget) UIManager::Instance().ClearMoveTarget();
    // Cleared before the cancel callback runs. Doing it afterwards would wipe out the reached
    // callback of a move started in there.
    pathReachedAction = nullptr;
    if (auto canceled = std::exchange(pathCanceledAction, nullptr)) canceled->Do();
    return OnPathNotFound(requested);
  }

  PathID = pathRequestID;
  const auto& points = found.points;
  if (showTarget && !points.empty()) {
    engine::Vector3 end = points.back();
    // The marker sits at the height the raycast finds, not at the height of the path's own point.
    end.y = MathFunctions::GetRaycastHeightByPhysicPos(end, LayerDef::maskForTouchMove);
    UIManager::Instance().SetMoveTarget(end);
  }
  if (HasOption(options, MoveToOptions::FastMove)) FastMoveMode = true;
  // Several points whose ends lie less than 0.01 apart lead nowhere: a gap of 0.005 gives a square
  // of 0.000025, below 0.0001. A path of one point is still walked, since
  // StepForwardTargetAlongPath can complete it.
  if (points.empty() || (points.size() > 1 && (points.front() - points.back()).SquareLength() < 0.0001f)) {
    return CharacterBase::OnTargetReached();
  }
  TakePath(points, stopDistance);
}

// Needs at least one point, which OnPathComplete ensures. With none, Path.size() - 1 would wrap
// around and front() would be invalid.
void CharacterBase::TakePath(const std::vector<engine::Vector3>& points, float stopDistance) {
  moveType = MoveType::Path;
  currentWaypointIndex = 0;
  targetReached = false;
  Path.clear();
  for (const engine::Vector3& point : points) {
    engine::Vector2 logicPos = MathFunctions::GetLogicPosByPhysicPos(point);
    Path.emplace_back(logicPos.x, logicPos.y,
                      MathFunctions::GetRaycastHeightByLogicPos(logicPos, LayerDef::maskForTouchMove));
  }
  PathDistancesToTarget.assign(Path.size(), 0);
  // Sums from the end backwards, so that each entry holds the way from its point to the last one.
  // The points (0,0), (3,0) and (3,4) give 7, 4 and 0.
  for (std::size_t i = Path.size() - 1; i-- > 0;) {
    PathDistancesToTarget[i] = PathDistancesToTarget[i + 1] + engine::Distance(Path[i].XY(), Path[i + 1].XY());
  }
  UpdateTargetPosition(Path.front().XY());
  ChangeState(std::make_shared<CharacterStateIdle>());
  float length = PathDistancesToTarget.front();
  // Keeps a short way to go even if stopDistance covers the whole path. A length of 7 and a
  // stopDistance of 2 leave 5 to walk; a length of 1.5 with the same stopDistance stops at 1.4 and
  // leaves 0.1.
  PathStopAtDistance = stopDistance < length ? stopDistance : length - 0.1f;
  // Otherwise the character would count as arrived until its first step.
  distanceToTarget = length - PathStopAtDistance;
}

// Also ends a move whose search is still running. The cancel callback runs, not the reached one.
void CharacterBase::StopPathMove(bool lookAtCamera) {
  CancelPathSearch();
  StopMove(lookAtCamera);
  OnTargetCanceled();
  OnStopPathMove();
}

void CharacterBase::OnTargetReached() {
  manualSyncMove = FastMoveMode = false;
  // The callback is taken out now but run last. If it starts a new move, that move fills the same
  // fields and sets its own moveType, which the steps below would otherwise undo.
  BoundAction reached = std::exchange(pathReachedAction, nullptr);
  // Must be empty before the reached callback runs, or a BeginMove in there would report this
  // finished move as canceled.
  pathCanceledAction = nullptr;
  StopMove(false);
  OnStopPathMove();
  if (reached) reached->Do();
}

void CharacterBase::OnTargetCanceled() {
  manualSyncMove = FastMoveMode = false;
  pathReachedAction = nullptr;
  if (auto canceled = std::exchange(pathCanceledAction, nullptr)) canceled->Do();
}

void CharacterBase::OnStopPathMove() { moveType = MoveType::Fixed; }

// Returns true if the character took a step along its path. In a state that does not walk, it
// returns false but leaves Path alone, so the walk can go on later.
bool CharacterBase::FollowPath(float /*deltaTime*/) {
  if (Path.empty()) {
    if (IsMoving()) StopMove(false);
    return false;
  }
  if (!IsFreeToWalk(GetCurrentCharacterState())) return false;
  // Comes before the step, so that the step starts from the position the warp has set.
  if (!warped && CanWarpAlongPath()) WarpAlongPath();
  distanceToStop = distanceToTarget = StepForwardTargetAlongPath(currentPosition);
  return true;
}

engine::Vector2 CharacterBase::CalculateNextPathTargetPoint(engine::Vector2 position, engine::Vector2 start,
                                                            engine::Vector2 end) const {
  float length = engine::Distance(start, end);
  // Two equal points have no direction, and the division below would be by zero.
  if (length == 0) return start;
  // Finds the nearest point on the segment and aims ahead of it, less far the more the character
  // is off the line. With forwardLook 1, a segment from (0,0) to (10,0) and a position of (3,0.4),
  // part is 0.3 and the look ahead 0.6, so the aim is (3.6,0).
  float part = engine::Clamp01(engine::Dot(position - start, end - start) / (length * length));
  float offTheWay = engine::Distance(position, engine::Lerp(start, end, part));
  return engine::Lerp(start, end, part + engine::Clamp(forwardLook - offTheWay, 0, forwardLook) / length);
}

float CharacterBase::StepForwardTargetAlongPath(engine::Vector2 position) {
  if (Path.empty()) return 0;
  if (Path.size() == 1) {
    // The code below needs a segment with a start and an end. The 0 put in front of the distances
    // is not read here, because index is at least 1 from now on.
    Path.insert(Path.begin(), engine::Vector3(position));
    PathDistancesToTarget.insert(PathDistancesToTarget.begin(), 0);
  }
  std::size_t& index = currentWaypointIndex;
  std::size_t last = Path.size() - 1;
  index = std::clamp<std::size_t>(index, 1, last);
  // Several close corners can be passed in one call. The last point is not skipped, since arrival
  // is decided further down.
  for (; index < last && engine::Distance(position, Path[index].XY()) < pickNextWaypointDist; ++index) {
    lastFoundWaypointPosition = engine::Vector3(position);
    lastFoundWaypointTime = engine::Clock::Time();
  }

  engine::Vector2 corner = Path[index].XY();
  engine::Vector2 aim = CalculateNextPathTargetPoint(position, Path[index - 1].XY(), corner);
  float remaining = engine::Distance(position, aim) + PathDistancesToTarget[index];
  bool isStopNear = remaining < PathStopAtDistance;
  if (isStopNear) {
    aim = engine::MoveTowards(engine::Vector3(corner), engine::Vector3(position), PathStopAtDistance - remaining).XY();
  }
  UpdateTargetPosition(aim);

  // The way left through the next corner, less the stop distance: 1 to the corner, 4 beyond it and
  // a stop distance of 2 leave 3.
  float left = PathDistancesToTarget[index] + engine::Distance(position, corner) - PathStopAtDistance;
  bool isAtAim = engine::Distance(position, aim) <= endReachedDistance;
  if (left > endReachedDistance && !(isAtAim && (isStopNear || index == last))) return left;
  // Reports the arrival once per path. The flag is set before the call, so that a path taken
  // during the callback can clear it again.
  if (!std::exchange(targetReached, true)) OnTargetReached();
  return 0;
}

bool CharacterBase::CanWarpAlongPath() const {
  return canWarpAlongPath && !Path.empty() && !IsVisible() &&
         IsGroundOnScreen(Path.back().XY(), LayerDef::maskForGroundHeight);
}

void CharacterBase::WarpAlongPath() {
  // One try per move, even if it turns out that there is nothing to skip.
  if (std::exchange(warped, true)) return;
  // Looks for the first waypoint ahead that is on screen. The loop stops inside Path because
  // CanWarpAlongPath has tested the last point with the same mask.
  std::size_t seen = currentWaypointIndex;
  while (seen < Path.size() && !IsGroundOnScreen(Path[seen].XY(), LayerDef::maskForGroundHeight)) ++seen;
  if (seen <= currentWaypointIndex) return;

  // The character goes to the last waypoint before the visible one, or half a segment further back
  // if that spot is off screen too. If point 4 is the first on screen, the index becomes 3 and the
  // place is point 3 or halfway between 2 and 3, from where the next step heads for 3.
  currentWaypointIndex = seen - 1;
  engine::Vector2 place = Path[currentWaypointIndex].XY();
  if (currentWaypointIndex > 0) {
    engine::Vector2 halfway = engine::Lerp(Path[currentWaypointIndex - 1].XY(), place, 0.5f);
    if (!IsGroundOnScreen(halfway, LayerDef::maskForGround)) place = halfway;
  }
  SetPosition(place);
  SetHeight(MathFunctions::GetRaycastHeightByLogicPos(place, LayerDef::maskForGroundHeight));
  ForceUpdatePhysics();
}

engine::Vector2 CharacterBase::GetPathTargetPosition() const {
  return moveType == MoveType::Path && !Path.empty() ? Path.back().XY() : targetPosition;
}

float CharacterBase::GetMoveTargetAngle() const {
  if (moveType == MoveType::Path && !Path.empty()) {
    // The direction of the last segment, thus the way the character will be heading when it
    // arrives. A path with a single point is measured from where the character is now.
    return MathFunctions::GetTargetAngle(Path.size() > 1 ? Path[Path.size() - 2].XY() : currentPosition,
                                         Path.back().XY());
  }
  // Too close for a meaningful direction, so the present target angle stays.
  if (engine::Distance(currentPosition, targetPosition) <= 0.01f) return targetAngle;
  return MathFunctions::GetTargetAngle(currentPosition, targetPosition);
}

float CharacterBase::GetRemainingPathDistance() const {
  // Also covers an empty path. The result runs to the very end of the path, without taking off
  // PathStopAtDistance.
  if (currentWaypointIndex >= Path.size()) return 0;
  return PathDistancesToTarget[currentWaypointIndex] +
         engine::Distance(currentPosition, Path[currentWaypointIndex].XY());
}

// The speed counts waypoints, not distance: UpdateWaypoint adds it to a timer that wraps at the
// number of waypoints. At 0.5, two units of deltaTime lead from one waypoint to the next.
void CharacterBase::SetWaypointMoveType(std::vector<engine::Vector3> points, float speed) {
  waypoints = std::move(points);
  waypointSpeed = speed;
  moveType = MoveType::Waypoint;
  waypointTimer = 0;
}

engine::Vector3 CharacterBase::GetStartWaypoint() const {
  return waypoints.empty() ? engine::Vector3() : waypoints.front();
}

bool CharacterBase::UpdateWaypoint(float deltaTime) {
  if (waypoints.empty()) return false;
  bool isLagging = distanceToTarget >= 4 && IsMoving();
  // The timer stands still while the character is 4 or more behind or is busy with something else,
  // so the moving point does not run away from it. The result is still true, as there are
  // waypoints to follow.
  if (isLagging || !IsFreeToWalk(GetCurrentCharacterState())) return true;

  bool loops = waypointPlayMode == WaypointPlayMode::Loop;
  waypointTimer += waypointSpeed * deltaTime;
  // Keeps the timer small: after days, single steps would be too small to change a large number.
  if (loops) waypointTimer = std::fmod(waypointTimer, static_cast<float>(waypoints.size()));
  engine::Vector3 point =
      MathFunctions::CalculateSimpleWaypoint(waypoints, static_cast<int>(waypoints.size()), waypointTimer, loops);
  float distance = engine::Distance(currentPosition, point.XY());
  // Beyond 5 the character is put on the point directly, and between 0.5 and 5 it walks there.
  // Closer than that the target is left as it is, which avoids tiny corrections.
  if (distance > 5) {
    SetPosition(point.XY());
    SetHeight(point.z);
  } else if (distance > 0.5f) {
    UpdateTargetPosition(point.XY());
  }
  return true;
}
