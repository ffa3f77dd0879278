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

// Whatever stands, moves or turns on the ground of the town or of a room. It has a place on the ground, a height and an
// angle, and a target for each; its scene object follows them. It does nothing by itself: its owner calls UpdatePhysics
// in each frame while it moves, or ForceUpdatePhysics once it has been put somewhere.
class PhysicalObject : public engine::Component {
 public:
  static constexpr float sphereCastRadius = 0.4f;
  static constexpr float collisionSpace = 0.1f;  // kept free before an obstacle
  static constexpr float characterSize = 1.1f;   // from so far above, the ground is looked for

  // Characters turn, but stay where they are: the player's is shown before the camera.
  static inline bool IsOnlyRotating = false;

  float DistanceToStop() const { return distanceToStop; }
  float DistanceToTarget() const { return distanceToTarget; }
  float DistanceToHeight() const { return distanceToHeight; }
  engine::Vector2 CurrentDirection() const;
  GridPos CurrentGridPos() const { return GridPos(currentPosition); }
  // It has arrived, and has finished turning.
  bool Stopped() const;
  Identity* identity() const;

  // Put it there; the scene object follows at the next update.
  void SetPosition(engine::Vector2 logicPos);
  void SetHeight(float height);
  void SetAngle(float angle);
  void SetRotationSpeed(float speed) { rotationSpeed = speed; }

  // Where it is to go.
  void UpdateTargetHeight(float height);
  void UpdateTargetAngle(engine::Vector2 logicPos);
  void UpdateTargetAngle(const engine::Vector3& worldPos);
  void UpdateTargetPosition(engine::Vector2 logicPos);
  void UpdateTargetPosition(const engine::Vector3& worldPos);
  void UpdateTargetPosition(float distance);                                   // straight ahead
  void UpdateTargetPosition(const engine::Vector3& worldPos, float distance);  // so far towards that

  // Has the next update look at everything.
  void ResetPhysics() { heightChanged = directionChanged = transformChanged = true; }
  void ForceUpdatePhysics();
  // Nothing happens while the player is in the other world.
  void UpdatePhysics(bool smooth);
  void UpdateDirection(bool smooth);
  virtual void UpdateGravity(bool smooth);
  virtual void UpdatePhysicPos(bool smooth);

  // One frame's step towards the target. An obstacle ends the way.
  virtual void Move(float speed);
  // Whether the step is blocked. Before an obstacle, nextPosition is set back from it.
  virtual bool CheckCollision(engine::Vector2& nextTarget, float moveDelta, engine::Vector2& nextPosition,
                              std::uint32_t layerMask);
  virtual void SetForce(engine::Vector2 direction, float force);
  // Pushes those of them that are within the radius.
  virtual void CollisionForce(const std::vector<engine::Ref<PhysicalObject>>& others, float radius,
                              engine::Vector2 direction, float force);

  // The point that the camera looks at when it shows this.
  virtual engine::Vector3 GetCameraLookAtPosition() const;
  // The point that arrows, pop-ups and menus keep to.
  virtual engine::Vector3 GetTargetLookAtPosition() const;

  void OnCollisionEnter(engine::Collider* other);
  void OnCollisionStay(engine::Collider* other);

  float gravitySpeed = 70;
  float rotationSpeed = 10;
  engine::Vector2 currentPosition;
  float currentHeight = 0;
  float currentAngle = 0;                // degrees
  engine::Vector2 targetPositionOrigin;  // where it was asked to go
  engine::Vector2 targetPosition;        // where it will stop: there, or where it was blocked
  float targetHeight = 0;
  float targetAngle = 0;
  bool isOutdoor = false;
  bool useGravity = true;
  bool checkGroundCollision = true;
  // What the next update has to do.
  bool heightChanged = false, directionChanged = false, transformChanged = false;
  float currentGravity = 0;  // how fast it falls
  float distanceToStop = 0, distanceToTarget = 0, distanceToHeight = 0;

 protected:
  // The shorter way from the current angle to the target, from -180 to 180.
  float AngleToTurn() const;
  void MeasureDistances();

 private:
  float FindGroundHeight() const;
  void PushAway(PhysicalObject& other);

  mutable engine::Ref<Identity> cachedIdentity_;
};
