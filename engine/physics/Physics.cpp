/*
 * Answers queries about the solid world by passing them to ColliderWorld::Solid() and turning its
 * results into Collider pointers and RayHits. Rays take the same path as spheres, with a radius of
 * 0, and both overlap shapes become a RoundedBox. The world's lists last only until its next
 * query, so the results are copied out before a function returns.
 */
#include "engine/physics/Physics.h"

#include "engine/physics/Collider.h"
#include "engine/physics/ColliderWorld.h"

namespace engine::Physics {

namespace {

// A miss becomes a default RayHit, which converts to false. The cast is unchecked and relies on
// the solid world holding only Collider objects.
RayHit ToHit(const ColliderWorld::Hit& hit) {
  if (!hit.collider) return {};
  return {static_cast<Collider*>(hit.collider), hit.touch.point, hit.touch.normal, hit.touch.distance};
}

void Overlap(std::vector<Collider*>& found, const RoundedBox& shape, int layers, Triggers triggers) {
  found.clear();
  for (ColliderBase* collider : ColliderWorld::Solid().Overlap(shape, {layers, triggers})) {
    found.push_back(static_cast<Collider*>(collider));
  }
}

}  // namespace

RayHit Raycast(const Ray& ray, float distance, int layers, Triggers triggers) {
  return SphereCast(ray, 0, distance, layers, triggers);
}

RayHit SphereCast(const Ray& ray, float radius, float distance, int layers, Triggers triggers) {
  return ToHit(ColliderWorld::Solid().Cast(ray, radius, distance, {layers, triggers}));
}

std::vector<RayHit> RaycastAll(const Ray& ray, float distance, int layers, Triggers triggers) {
  return SphereCastAll(ray, 0, distance, layers, triggers);
}

std::vector<RayHit> SphereCastAll(const Ray& ray, float radius, float distance, int layers, Triggers triggers) {
  std::vector<RayHit> hits;
  for (auto& hit : ColliderWorld::Solid().CastAll(ray, radius, distance, {layers, triggers})) {
    hits.push_back(ToHit(hit));
  }
  return hits;
}

// Fills from the front, so the nearest hits win: of 5 hits, a span of 3 gets the first 3 and the
// result is 3. With 2 hits, the third entry keeps its old value, so callers must read only as many
// entries as the returned count.
std::size_t RaycastInto(std::span<RayHit> hits, const Ray& ray, float distance, int layers, Triggers triggers) {
  auto& all = ColliderWorld::Solid().CastAll(ray, 0, distance, {layers, triggers});
  std::size_t count = std::min(all.size(), hits.size());
  std::transform(all.begin(), all.begin() + static_cast<std::ptrdiff_t>(count), hits.begin(), ToHit);
  return count;
}

std::vector<Collider*> OverlapSphere(const Vector3& center, float radius, int layers, Triggers triggers) {
  std::vector<Collider*> found;
  OverlapSphereInto(found, center, radius, layers, triggers);
  return found;
}

void OverlapSphereInto(std::vector<Collider*>& found, const Vector3& center, float radius, int layers,
                       Triggers triggers) {
  Overlap(found, RoundedBox::Sphere(center, radius), layers, triggers);
}

std::vector<Collider*> OverlapCapsule(const Vector3& from, const Vector3& to, float radius, int layers,
                                      Triggers triggers) {
  std::vector<Collider*> found;
  Overlap(found, RoundedBox::Capsule(from, to, radius), layers, triggers);
  return found;
}

}  // namespace engine::Physics
