#pragma once

#include "engine/physics/Body.h"

namespace engine {

// A body in the flat (2D) world, for things in the interface that drop and jump.
class RigidBody2D final : public Body {
 public:
  RigidBody2D();
  Vector2 Velocity() const { return velocity_.XY(); }
  void SetVelocity(Vector2 velocity) { velocity_ = Vector3(velocity); }
  // Changes the velocity at once: the heavier the body, the smaller the change.
  void AddImpulse(Vector2 impulse);
};

}  // namespace engine
