#pragma once

#include "engine/physics/ColliderBase.h"

#include <limits>

namespace engine {

struct RayHit;

// A collider of the solid world: a box, a sphere or a capsule. What the player can touch or stand on has one, and what
// notices who walks in.
class Collider : public ColliderBase {
 public:
  // Asks this collider alone, whatever its layer; nothing while it is not active and enabled.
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

  Vector3 center_;  // in the space of the object, as all its measures
};

}  // namespace engine
