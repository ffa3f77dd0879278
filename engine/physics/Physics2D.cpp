/*
 * Answers queries about the flat world by raising 2D input to 3D for ColliderWorld::Flat() and
 * dropping the depth from what comes back. Overlap results are gathered in one list that all calls
 * share.
 */
#include "engine/physics/Physics2D.h"

#include "engine/physics/Collider2D.h"
#include "engine/physics/ColliderWorld.h"

namespace engine::Physics2D {

namespace {

RayHit2D ToHit(const ColliderWorld::Hit& hit) {
  if (!hit.collider) return {};
  return {static_cast<Collider2D*>(hit.collider), hit.touch.point.XY(), hit.touch.normal.XY(), hit.touch.distance};
}

}  // namespace

RayHit2D Raycast(Vector2 origin, Vector2 direction, float distance, int layers, Triggers triggers) {
  return CircleCast(origin, 0, direction, distance, layers, triggers);
}

RayHit2D CircleCast(Vector2 origin, float radius, Vector2 direction, float distance, int layers, Triggers triggers) {
  Ray ray{Vector3(origin), Vector3(direction)};
  return ToHit(ColliderWorld::Flat().Cast(ray, radius, distance, {layers, triggers}));
}

// A circle of radius 0 is the point itself. This call also replaces the list that an earlier
// OverlapCircle() returned.
Collider2D* OverlapPoint(Vector2 point, int layers, Triggers triggers) {
  const auto& found = OverlapCircle(point, 0, layers, triggers);
  return found.empty() ? nullptr : found.front();
}

const std::vector<Collider2D*>& OverlapCircle(Vector2 center, float radius, int layers, Triggers triggers) {
  RoundedBox circle = RoundedBox::Sphere(Vector3(center), radius);
  // Without this the circle's bounds would reach as far along z as its radius; flat shapes have no
  // reach there.
  circle.flat = true;
  // Kept between calls because a reference to it is returned; callers that need the colliders for
  // longer must copy them.
  static std::vector<Collider2D*> found;
  found.clear();
  for (ColliderBase* collider : ColliderWorld::Flat().Overlap(circle, {layers, triggers})) {
    found.push_back(static_cast<Collider2D*>(collider));
  }
  return found;
}

std::uint32_t ChangesOn(int layers) { return ColliderWorld::Flat().ChangesOn(layers); }

}  // namespace engine::Physics2D
