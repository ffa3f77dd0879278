/*
 * Moves an object in two layers: position, height and angle are numbers that change first, and the
 * scene object is then brought to them. The setters and Move() change the numbers and raise flags;
 * UpdatePhysics() reads the flags, settles the height, turns the angle and writes the transform
 * last. Move() and SetForce() both ask CheckCollision(), which may itself set the object back from
 * an obstacle. Walking takes both Move() and UpdatePhysics() in a frame, because Move() changes
 * only the numbers.
 */
#include "game/world/objects/PhysicalObject.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/characters/CharacterBase.h"
#include "game/data/DataManager.h"
#include "game/foundation/LayerDef.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"

#include <algorithm>
#include <limits>

using engine::Vector2;
using engine::Vector3;
using MathFunctions::GetLogicPosByPhysicPos;
using MathFunctions::GetWorldPhysicPosByLogicPos;

static const engine::Declares<PhysicalObject> declaredPhysicalObject("PhysicalObject", [](auto& type) {
  type.Field("gravitySpeed", &PhysicalObject::gravitySpeed);
  type.Field("rotationSpeed", &PhysicalObject::rotationSpeed);
  type.Field("isOutdoor", &PhysicalObject::isOutdoor);
  type.Field("useGravity", &PhysicalObject::useGravity);
  type.Field("checkGroundCollision", &PhysicalObject::checkGroundCollision);
  type.Operation("OnCollisionEnter", &PhysicalObject::OnCollisionEnter);
  type.Operation("OnCollisionStay", &PhysicalObject::OnCollisionStay);
});

namespace {

// The smallest float above zero, so comparing with it demands an exact arrival, not a near one.
constexpr float kNextToNothing = std::numeric_limits<float>::denorm_min();
constexpr float kSamePlace = 1e-10f;  // squared distance
constexpr float kFollowSpeed = 20;    // times the remaining distance, per second
constexpr float kContactForce = 4;

// The ray starts one unit above the place and takes the first thing below it. That thing must be
// on a mountable layer, so a place over a gap or over a blocking object is refused.
bool CanStandAt(const Vector3& place) {
  engine::RayHit below = engine::Physics::Raycast(engine::Ray(place + Vector3::Up(), -Vector3::Up()),
                                                  engine::Physics::kAnyDistance, LayerDef::maskForAllCollision);
  return below && (LayerDef::Mask(below.collider->object->Layer()) & LayerDef::maskForMountableCollision);
}

// Drops the height, so that a sloping step or a slanted wall does not tilt the cast or the
// retreat.
Vector3 Levelled(const Vector3& direction) { return Vector3(direction.x, 0, direction.z).Normalized(); }

}  // namespace

// Taken from the scene object, which may still be turning, and not from currentAngle.
Vector2 PhysicalObject::CurrentDirection() const { return GetLogicPosByPhysicPos(object->Forward()).Normalized(); }

// Measures to the target that was set, so an object held up by an obstacle has not "stopped". The
// distance is as old as the last MeasureDistances() call. The plain difference of the angles is
// enough because UpdateDirection() brings both into the same range.
bool PhysicalObject::Stopped() const {
  return distanceToTarget <= kNextToNothing && std::abs(currentAngle - targetAngle) <= kNextToNothing;
}

Identity* PhysicalObject::identity() const {
  // A missing Identity is not remembered, so the search is repeated until one is found.
  if (!cachedIdentity_) cachedIdentity_ = GetComponent<Identity>();
  return cachedIdentity_.Get();
}

void PhysicalObject::SetPosition(Vector2 logicPos) {
  // All three are set together; a target left behind would make the next Move() walk back to it.
  currentPosition = targetPosition = targetPositionOrigin = logicPos;
  // The ground at the new place may have another height.
  heightChanged = true;
}

void PhysicalObject::SetHeight(float height) {
  // With gravity and the ground check on, the next UpdateGravity() replaces this target by the
  // ground it finds, searching from this height first.
  currentHeight = targetHeight = height;
  heightChanged = true;
}

void PhysicalObject::SetAngle(float angle) {
  currentAngle = targetAngle = angle;
  directionChanged = true;
}

void PhysicalObject::UpdateTargetHeight(float height) {
  targetHeight = height;
  heightChanged = true;
}

void PhysicalObject::UpdateTargetAngle(Vector2 logicPos) {
  targetAngle = MathFunctions::GetTargetAngle(currentPosition, logicPos);
  directionChanged = true;
}

void PhysicalObject::UpdateTargetAngle(const Vector3& worldPos) { UpdateTargetAngle(GetLogicPosByPhysicPos(worldPos)); }

void PhysicalObject::UpdateTargetPosition(Vector2 logicPos) {
  targetPosition = logicPos;
  // Closer than 0.00001 units, there is no meaningful direction to turn to, so the angle is kept.
  if ((currentPosition - logicPos).SquareLength() < kSamePlace) return;
  targetPositionOrigin = logicPos;
  // No flag is needed for the turn: UpdatePhysics() compares the two angles itself.
  targetAngle = MathFunctions::GetTargetAngle(currentPosition, logicPos);
  MeasureDistances();
}

void PhysicalObject::UpdateTargetPosition(const Vector3& worldPos) {
  UpdateTargetPosition(GetLogicPosByPhysicPos(worldPos));
}

void PhysicalObject::UpdateTargetPosition(float distance) {
  UpdateTargetPosition(currentPosition + CurrentDirection() * distance);
}

void PhysicalObject::UpdateTargetPosition(const Vector3& worldPos, float distance) {
  // The distance is not limited by worldPos: with a distance of 5 and a worldPos 3 units away, the
  // target lies 2 units beyond it.
  UpdateTargetPosition(currentPosition + GetLogicPosByPhysicPos(worldPos - object->Position()).Normalized() * distance);
}

// The two differ once Move() is blocked: it pulls targetPosition back to the object, so
// distanceToStop becomes 0 while distanceToTarget still shows what is left.
void PhysicalObject::MeasureDistances() {
  distanceToStop = engine::Distance(currentPosition, targetPosition);
  distanceToTarget = engine::Distance(currentPosition, targetPositionOrigin);
}

void PhysicalObject::ForceUpdatePhysics() {
  // Without this an object with useGravity off might not be written, since UpdateGravity() then
  // returns before it sets transformChanged.
  ResetPhysics();
  UpdatePhysics(false);
}

void PhysicalObject::UpdatePhysics(bool smooth) {
  // The flags stay set on this return, so the pending work is done by the first update after the
  // player has changed sides.
  if (DataManager::Instance().IsOutdoor() != isOutdoor) return;
  if (heightChanged) UpdateGravity(smooth);
  if (currentAngle != targetAngle) UpdateDirection(smooth);
  // Must come last: the two steps above set transformChanged, and their results reach the scene
  // object in the same call.
  if (transformChanged) UpdatePhysicPos(smooth);
}

float PhysicalObject::FindGroundHeight() const {
  float height = MathFunctions::GetCharacterHeightByLogicPos(currentPosition, currentHeight, characterSize,
                                                             LayerDef::maskForAllCollision, object);
  if (height > MathFunctions::InvalidHeight) return height;
  // The object may be below the ground, so this searches from far above.
  return isOutdoor ? MathFunctions::GetRaycastHeightByLogicPos(currentPosition, LayerDef::maskForAllCollision, object)
                   : 0;
}

void PhysicalObject::UpdateGravity(bool smooth) {
  if (!useGravity) return;
  if (checkGroundCollision) targetHeight = FindGroundHeight();
  // Falling speeds up each frame. With gravitySpeed 70 and frames of 0.02 s, the speed is 1.4 and
  // then 2.8, and the drops are 0.028 and 0.056.
  if (smooth && currentHeight > targetHeight) {
    currentGravity += engine::Clock::DeltaTime() * gravitySpeed;
    currentHeight -= engine::Clock::DeltaTime() * currentGravity;
  }
  // Also catches a fall that went below the ground, and lifts the object at once when the ground
  // is higher. Until this is reached heightChanged stays set, so the next update goes on with the
  // fall.
  if (!smooth || currentHeight <= targetHeight) {
    currentHeight = targetHeight;
    currentGravity = 0;
    heightChanged = false;
  }
  transformChanged = true;
}

float PhysicalObject::AngleToTurn() const {
  float difference = targetAngle - currentAngle;
  // Brings the difference into 0 to 360 first. From 350 to 10 degrees it is -340, which becomes
  // 20; from 10 to 350 it is 340, which the next line turns into -20.
  float turn = engine::Clamp(difference - 360 * std::floor(difference / 360), 0, 360);
  return turn <= 180 ? turn : turn - 360;
}

void PhysicalObject::UpdateDirection(bool smooth) {
  float turn = AngleToTurn();
  // Each frame covers a share of the remaining turn, so the turn slows down towards its end; below
  // half a degree it jumps to the target. With rotationSpeed 10 and a frame of 0.02 s the share is
  // 0.2: from 350 towards 10 degrees the angle becomes 354.
  float angle = !smooth || std::abs(turn) < 0.5f
                    ? targetAngle
                    : currentAngle + turn * engine::Clamp01(engine::Clock::DeltaTime() * rotationSpeed);
  currentAngle = std::fmod(angle + 360, 360.0f);
  // The target is wrapped like the current angle. Otherwise a target of -90 would never equal the
  // 270 reached, and the turn would not end.
  targetAngle = std::fmod(targetAngle + 360, 360.0f);
  directionChanged = transformChanged = true;
}

void PhysicalObject::UpdatePhysicPos(bool smooth) {
  transformChanged = false;
  Vector3 to = GetWorldPhysicPosByLogicPos(currentPosition, currentHeight), from = object->Position();
  if ((to - from).SquareLength() >= kSamePlace) {
    // A frame of 0.02 s covers 0.4 of the remaining distance; from 0.05 s on, the step spans all
    // of it.
    float step = engine::Distance(from, to) * engine::Clock::DeltaTime() * kFollowSpeed;
    object->SetPosition(smooth ? engine::MoveTowards(from, to, step) : to);
    directionChanged = true;
  }
  if (directionChanged) {
    object->SetLocalRotation(engine::Quaternion::FromAxis(Vector3::Up(), currentAngle));
    // While a turn is unfinished the flag stays set, so the next write of the transform includes
    // the rotation again.
    if (std::abs(AngleToTurn()) <= kNextToNothing) directionChanged = false;
  }
  MeasureDistances();
}

void PhysicalObject::Move(float speed) {
  if (targetHeight > currentHeight) {
    heightChanged = true;
    // A step up at least halves the speed. A rise of 0.2 gives a factor of 0.5, a rise of 0.8
    // gives 0.2, and from a rise of 1 the step is no longer positive, so the object waits until
    // its height is settled.
    speed *= 1 - std::max(targetHeight - currentHeight, 0.5f);
  }
  float step = speed * engine::Clock::DeltaTime();
  if (currentPosition == targetPosition || !(step > 0)) return;

  Vector2 next = engine::MoveTowards(Vector3(currentPosition), Vector3(targetPosition), step).XY();
  // currentPosition is passed as nextPosition, so a blocked step may already have moved the object
  // back. Making that place the target ends the walk there.
  if (CheckCollision(next, step, currentPosition, LayerDef::maskForMoveCollision)) {
    targetPosition = currentPosition;
  } else {
    currentPosition = next;
  }
  heightChanged = transformChanged = true;
}

// The sphere's centre is 1.2 above the object and its radius 0.4, so things lower than 0.8 pass
// beneath it and are judged by CanStandAt() instead.
bool PhysicalObject::CheckCollision(Vector2& nextTarget, float moveDelta, Vector2& nextPosition,
                                    std::uint32_t layerMask) {
  Vector3 from = GetWorldPhysicPosByLogicPos(currentPosition, currentHeight);
  Vector3 to = GetWorldPhysicPosByLogicPos(nextTarget, currentHeight);
  engine::RayHit obstacle =
      engine::Physics::SphereCast(engine::Ray(from + Vector3::Up() * 1.2f, Levelled(to - from)), sphereCastRadius,
                                  engine::Distance(from, to) + moveDelta, static_cast<int>(layerMask));
  if (!obstacle) return !CanStandAt(to);

  // With a moveDelta of 0.1 the retreat is 0.1 + 0.4 + 0.1 = 0.6 from the point that was hit,
  // measured level.
  Vector3 retreat = obstacle.point + Levelled(obstacle.normal) * (moveDelta + sphereCastRadius + collisionSpace);
  // Callers pass currentPosition here, so it must not be written before `from` and `to` are
  // computed.
  if (CanStandAt(retreat)) nextPosition = GetLogicPosByPhysicPos(retreat);
  return true;
}

// `force` is a distance covered at once, not a speed. When the way is free targetPosition is kept,
// so a walking object still heads for its old target.
void PhysicalObject::SetForce(Vector2 direction, float force) {
  Vector2 next = currentPosition + direction * force;
  if (CheckCollision(next, force * 1.5f, currentPosition, LayerDef::maskForMoveCollision)) {
    targetPosition = currentPosition;
  } else {
    currentPosition = next;
  }
  heightChanged = true;
}

void PhysicalObject::CollisionForce(const std::vector<engine::Ref<PhysicalObject>>& others, float radius,
                                    Vector2 direction, float force) {
  // Works on a copy, because SetForce() is virtual and an override could change the caller's list.
  // If this object is in the list, it is pushed too.
  for (const auto& other : std::vector(others)) {
    if (other && engine::Distance(currentPosition, other->currentPosition) <= radius) other->SetForce(direction, force);
  }
}

Vector3 PhysicalObject::GetCameraLookAtPosition() const { return object->Position(); }
Vector3 PhysicalObject::GetTargetLookAtPosition() const { return object->Position(); }

void PhysicalObject::PushAway(PhysicalObject& other) {
  // Scaled by the frame time: 0.02 s gives a push of 0.08 units.
  other.SetForce((other.currentPosition - currentPosition).Normalized(), engine::Clock::DeltaTime() * kContactForce);
}

void PhysicalObject::OnCollisionEnter(engine::Collider* other) {
  auto* body = other ? other->GetComponent<PhysicalObject>() : nullptr;
  // The player is not pushed on contact, but other characters are, once.
  if (body && body->object->Tag() != "Player") PushAway(*body);
}

void PhysicalObject::OnCollisionStay(engine::Collider* other) {
  auto* body = other ? other->GetComponent<PhysicalObject>() : nullptr;
  // Lasting contact pushes no character at all, only other bodies, again at each call.
  if (body && !dynamic_cast<CharacterBase*>(body)) PushAway(*body);
}
