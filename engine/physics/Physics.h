#pragma once

#include "engine/math/Ray.h"

#include <cstddef>
#include <limits>
#include <span>
#include <vector>

namespace engine {

class Collider;

// The collider that a ray or a sphere hits. Converts to false if nothing was hit.
struct RayHit {
  Collider* collider = nullptr;
  Vector3 point, normal;
  float distance = 0;

  explicit operator bool() const { return collider != nullptr; }
};

// Whether a query includes triggers.
enum class Triggers { Hit, Ignore };

// Queries of the solid (3D) world, answered for the positions of this moment. `layers` has one bit for each layer. A
// ray or sphere does not hit a collider in which it starts.
namespace Physics {

inline constexpr float kAnyDistance = std::numeric_limits<float>::infinity();
inline constexpr int kAllLayers = -1;

// Returns the nearest hit.
RayHit Raycast(const Ray& ray, float distance = kAnyDistance, int layers = kAllLayers,
               Triggers triggers = Triggers::Hit);
RayHit SphereCast(const Ray& ray, float radius, float distance = kAnyDistance, int layers = kAllLayers,
                  Triggers triggers = Triggers::Hit);
// Returns all hits, the nearest first.
std::vector<RayHit> RaycastAll(const Ray& ray, float distance = kAnyDistance, int layers = kAllLayers,
                               Triggers triggers = Triggers::Hit);
std::vector<RayHit> SphereCastAll(const Ray& ray, float radius, float distance = kAnyDistance, int layers = kAllLayers,
                                  Triggers triggers = Triggers::Hit);
// Writes the nearest hits into `hits`, as many as fit, and returns their number.
std::size_t RaycastInto(std::span<RayHit> hits, const Ray& ray, float distance = kAnyDistance, int layers = kAllLayers,
                        Triggers triggers = Triggers::Hit);
// Returns all colliders that touch the sphere or the capsule, in the order in which they were enabled.
std::vector<Collider*> OverlapSphere(const Vector3& center, float radius, int layers = kAllLayers,
                                     Triggers triggers = Triggers::Hit);
std::vector<Collider*> OverlapCapsule(const Vector3& from, const Vector3& to, float radius, int layers = kAllLayers,
                                      Triggers triggers = Triggers::Hit);
// Like OverlapSphere(), but replaces what `found` holds with the colliders.
void OverlapSphereInto(std::vector<Collider*>& found, const Vector3& center, float radius, int layers = kAllLayers,
                       Triggers triggers = Triggers::Hit);

}  // namespace Physics
}  // namespace engine
