#pragma once

#include "engine/math/Ray.h"

#include <cstddef>
#include <limits>
#include <span>
#include <vector>

namespace engine {

class Collider;

// What a ray or a sphere meets: true when it is anything at all.
struct RayHit {
  Collider* collider = nullptr;
  Vector3 point, normal;
  float distance = 0;

  explicit operator bool() const { return collider != nullptr; }
};

// Whether a question about the world counts the colliders that let everything pass.
enum class Triggers { Hit, Ignore };

// Questions about the solid world, answered for where everything is at this moment. `layers` has a bit for each layer.
// A ray or sphere does not hit what it starts in.
namespace Physics {

inline constexpr float kAnyDistance = std::numeric_limits<float>::infinity();
inline constexpr int kAllLayers = -1;

// The nearest hit.
RayHit Raycast(const Ray& ray, float distance = kAnyDistance, int layers = kAllLayers,
               Triggers triggers = Triggers::Hit);
RayHit SphereCast(const Ray& ray, float radius, float distance = kAnyDistance, int layers = kAllLayers,
                  Triggers triggers = Triggers::Hit);
// All hits, the nearest first.
std::vector<RayHit> RaycastAll(const Ray& ray, float distance = kAnyDistance, int layers = kAllLayers,
                               Triggers triggers = Triggers::Hit);
std::vector<RayHit> SphereCastAll(const Ray& ray, float radius, float distance = kAnyDistance, int layers = kAllLayers,
                                  Triggers triggers = Triggers::Hit);
// Puts the nearest hits into the caller's own buffer, as many as fit, and gives back their number.
std::size_t RaycastInto(std::span<RayHit> hits, const Ray& ray, float distance = kAnyDistance, int layers = kAllLayers,
                        Triggers triggers = Triggers::Hit);
// All colliders that touch the sphere or the capsule, the oldest first.
std::vector<Collider*> OverlapSphere(const Vector3& center, float radius, int layers = kAllLayers,
                                     Triggers triggers = Triggers::Hit);
std::vector<Collider*> OverlapCapsule(const Vector3& from, const Vector3& to, float radius, int layers = kAllLayers,
                                      Triggers triggers = Triggers::Hit);
// In place of what the caller's own list held.
void OverlapSphereInto(std::vector<Collider*>& found, const Vector3& center, float radius, int layers = kAllLayers,
                       Triggers triggers = Triggers::Hit);

}  // namespace Physics
}  // namespace engine
