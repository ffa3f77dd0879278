#pragma once

#include "engine/physics/ColliderBase.h"

#include <limits>

namespace engine {

struct RayHit;

// A collider of the solid (3D) world: a box, a sphere or a capsule. Objects have one if the player can touch them, if
// characters can stand on them, or if they notice who walks in.
class Collider : public ColliderBase {
 public:
  // Tests this collider alone, whatever its layer. The hit is empty if the collider is not active and enabled.
  RayHit Raycast(const Ray& ray, float distance = std::numeric_limits<float>::infinity());

  const Vector3& Center() const { return center_; }
  void SetCenter(const Vector3& center);

 protected:
  Collider();
  template <class Type>
  static void DeclareShared(Type& type) {
    type.Field("center", &Collider::center_);
    type.Field("isTrigger", &ColliderBase::isTrigger);
  }

  Vector3 center_;  // in the object's space, as all measures of a collider
};

}  // namespace engine
