/*
 * Registers the flat world's body and lets impulses change its velocity.
 */
#include "engine/physics/RigidBody2D.h"

#include "engine/physics/ColliderWorld.h"
#include "engine/scene/Declare.h"

namespace engine {

static const Declares<RigidBody2D> declaredRigidBody2D("RigidBody2D", [](auto& type) {
  type.Field("isKinematic", &RigidBody2D::isKinematic);
  type.Field("useGravity", &RigidBody2D::useGravity);
  type.Field("mass", &RigidBody2D::mass);
});

RigidBody2D::RigidBody2D() : Body(ColliderWorld::Flat()) {}

// An impulse of 6 on a mass of 2 adds 3. Kinematic bodies ignore impulses, and the mass check
// prevents a division by zero.
void RigidBody2D::AddImpulse(Vector2 impulse) {
  if (!isKinematic && mass > 0) velocity_ += Vector3(impulse / mass);
}

}  // namespace engine
