#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "game/foundation/grid/GridPos.h"

#include <cstdint>
#include <vector>

class Identity;
namespace engine {
class Collider;
}

// The base of everything that stands, moves or turns on the ground of the town or of a room. It has a position on the
// ground, a height and an angle, and a target for each; its scene object follows them. It does nothing by itself: its
// owner calls UpdatePhysics() every frame while it moves, or ForceUpdatePhysics() after putting it somewhere.
class PhysicalObject : public engine::Component {
 public:
  static constexpr float sphereCastRadius = 0.4f;
  static constexpr float collisionSpace = 0.1f;  // distance kept from an obstacle
  static constexpr float characterSize = 1.1f;   // the ground is searched from this far above the object

  // While true, the position and height of a character are x, y and z in the scene, not a place on the ground. Set
  // while the player creates their avatar.
  static inline bool IsOnlyRotating = false;

  float DistanceToStop() const { return distanceToStop; }
  float DistanceToTarget() const { return distanceToTarget; }
  float DistanceToHeight() const { return distanceToHeight; }
  engine::Vector2 CurrentDirection() const;
  GridPos CurrentGridPos() const { return GridPos(currentPosition); }
  // Whether the object has arrived and has finished turning.
  bool Stopped() const;
  Identity* identity() const;

  // Put the object at this position, height or angle at once. Call ForceUpdatePhysics() next, so that the scene object
  // follows.
  void SetPosition(engine::Vector2 logicPos);
  void SetHeight(float height);
  void SetAngle(float angle);
  void SetRotationSpeed(float speed) { rotationSpeed = speed; }

  // Set the target's position, height or angle.
  void UpdateTargetHeight(float height);
  void UpdateTargetAngle(engine::Vector2 logicPos);
  void UpdateTargetAngle(const engine::Vector3& worldPos);
  void UpdateTargetPosition(engine::Vector2 logicPos);
  void UpdateTargetPosition(const engine::Vector3& worldPos);
  void UpdateTargetPosition(float distance);                                   // straight ahead
  void UpdateTargetPosition(const engine::Vector3& worldPos, float distance);  // by `distance` towards worldPos

  // Lets the next update check height, angle and position.
  void ResetPhysics() { heightChanged = directionChanged = transformChanged = true; }
  void ForceUpdatePhysics();
  // UpdatePhysics() does nothing if the object is indoors and the player outdoors, or the other way round.
  void UpdatePhysics(bool smooth);
  void UpdateDirection(bool smooth);
  virtual void UpdateGravity(bool smooth);
  virtual void UpdatePhysicPos(bool smooth);

  // Moves the object by one frame's step towards the target. An obstacle stops it.
  virtual void Move(float speed);
  // Returns true if an obstacle, or the lack of ground, blocks the step. nextPosition is set back from an obstacle if
  // there is room.
  virtual bool CheckCollision(engine::Vector2& nextTarget, float moveDelta, engine::Vector2& nextPosition,
                              std::uint32_t layerMask);
  virtual void SetForce(engine::Vector2 direction, float force);
  // Pushes those of `others` that are within the radius.
  virtual void CollisionForce(const std::vector<engine::Ref<PhysicalObject>>& others, float radius,
                              engine::Vector2 direction, float force);

  // Returns the point that the camera looks at when it shows this object.
  virtual engine::Vector3 GetCameraLookAtPosition() const;
  // Returns the point at which arrows, pop-ups and menus are shown.
  virtual engine::Vector3 GetTargetLookAtPosition() const;

  void OnCollisionEnter(engine::Collider* other);
  void OnCollisionStay(engine::Collider* other);

  float gravitySpeed = 70;
  float rotationSpeed = 10;
  engine::Vector2 currentPosition;
  float currentHeight = 0;
  float currentAngle = 0;                // degrees
  engine::Vector2 targetPositionOrigin;  // the target that was set
  engine::Vector2 targetPosition;        // where the object will stop: at the target, or before an obstacle
  float targetHeight = 0;
  float targetAngle = 0;
  bool isOutdoor = false;
  bool useGravity = true;
  bool checkGroundCollision = true;
  // Say what the next update has to do.
  bool heightChanged = false, directionChanged = false, transformChanged = false;
  float currentGravity = 0;  // speed of the fall
  float distanceToStop = 0, distanceToTarget = 0, distanceToHeight = 0;

 protected:
  // Returns the shorter turn from the current angle to the target, from -180 to 180 degrees.
  float AngleToTurn() const;
  void MeasureDistances();

 private:
  float FindGroundHeight() const;
  void PushAway(PhysicalObject& other);

  mutable engine::Ref<Identity> cachedIdentity_;
};
