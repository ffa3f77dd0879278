/*
 * Puts 3D colliders into the solid world and turns that world's answer about one collider into a
 * RayHit, which stays empty without a hit.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/ColliderWorld.h"
#include "engine/physics/Physics.h"

namespace engine {

Collider::Collider() : ColliderBase(ColliderWorld::Solid()) {}

RayHit Collider::Raycast(const Ray& ray, float distance) {
  auto hit = world_.Cast(*this, ray, 0, distance);
  if (!hit.collider) return {};
  return {this, hit.touch.point, hit.touch.normal, hit.touch.distance};
}

void Collider::SetCenter(const Vector3& center) {
  center_ = center;
  ShapeChanged();
}

}  // namespace engine
