/*
 * Registers the fields of the solid world's body under their names and ties each RigidBody to that
 * world when it is constructed.
 */
#include "engine/physics/RigidBody.h"

#include "engine/physics/ColliderWorld.h"
#include "engine/scene/Declare.h"

namespace engine {

static const Declares<RigidBody> declaredRigidBody("RigidBody", [](auto& type) {
  type.Field("isKinematic", &RigidBody::isKinematic);
  type.Field("useGravity", &RigidBody::useGravity);
  type.Field("mass", &RigidBody::mass);
});

RigidBody::RigidBody() : Body(ColliderWorld::Solid()) {}

}  // namespace engine
