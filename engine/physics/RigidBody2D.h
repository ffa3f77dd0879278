#pragma once

#include "engine/physics/Body.h"

namespace engine {

// A body in the flat world, where the interface has things that drop and jump.
class RigidBody2D final : public Body {
 public:
  RigidBody2D();
  Vector2 Velocity() const { return velocity_.XY(); }
  void SetVelocity(Vector2 velocity) { velocity_ = Vector3(velocity); }
  // A push that works at once: the heavier the body, the less it gains.
  void AddImpulse(Vector2 impulse);
};

}  // namespace engine
