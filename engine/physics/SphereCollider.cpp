/*
 * Registers the sphere collider and builds its world shape from its object's matrix.
 */
#include "engine/physics/SphereCollider.h"

#include "engine/scene/Declare.h"

namespace engine {

static const Declares<SphereCollider> declaredSphereCollider("SphereCollider",
                                                             [](auto& type) { SphereCollider::Declare(type); });

void SphereCollider::SetRadius(float radius) {
  radius_ = radius;
  ShapeChanged();
}

RoundedBox SphereCollider::Shape() const {
  // Measures a cube as wide as the sphere: radius 0.5 under scale (1, 3, 2) gives halves 0.5, 1.5
  // and 1, so the radius becomes 1.5.
  RoundedBox box = RoundedBox::FromLocal(object->ToWorld(), center_, Vector3::One() * (2 * radius_));
  return RoundedBox::Sphere(box.center, std::max({box.half[0], box.half[1], box.half[2]}));
}

}  // namespace engine
