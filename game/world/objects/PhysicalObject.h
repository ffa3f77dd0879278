#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "game/foundation/grid/GridPos.h"

// Whatever stands, moves or turns on the ground of the town or of a room. (The beginning of it.)
class PhysicalObject : public engine::Component {
 public:
  GridPos CurrentGridPos() const { return GridPos(currentPosition); }
  // The point that the camera looks at when it shows this.
  virtual engine::Vector3 GetCameraLookAtPosition() const;
  // The point that arrows, pop-ups and menus keep to.
  virtual engine::Vector3 GetTargetLookAtPosition() const;

  // They turn, but stay where they are.
  static inline bool IsOnlyRotating = false;

  engine::Vector2 currentPosition;
  float currentHeight = 0;
  float currentAngle = 0, targetAngle = 0;  // degrees
  engine::Vector2 targetPosition;
  bool isOutdoor = false;
};
