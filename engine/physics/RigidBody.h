#pragma once

#include "engine/physics/Body.h"

namespace engine {

// A body in the solid (3D) world.
class RigidBody final : public Body {
 public:
  RigidBody();
  const Vector3& Velocity() const { return velocity_; }
  void SetVelocity(const Vector3& velocity) { velocity_ = velocity; }
};

}  // namespace engine
