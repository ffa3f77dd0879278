#pragma once

#include "engine/physics/Physics.h"

#include <cstdint>

namespace engine {

class Collider2D;

// The collider that a ray or a circle hits in the flat (2D) world. Converts to false if nothing was hit.
struct RayHit2D {
  Collider2D* collider = nullptr;
  Vector2 point, normal;
  float distance = 0;

  explicit operator bool() const { return collider != nullptr; }
};

// The queries of Physics for the flat (2D) world, in which depth does not count.
namespace Physics2D {

using Physics::kAllLayers;
using Physics::kAnyDistance;

// Returns the nearest hit.
RayHit2D Raycast(Vector2 origin, Vector2 direction, float distance = kAnyDistance, int layers = kAllLayers,
                 Triggers triggers = Triggers::Hit);
RayHit2D CircleCast(Vector2 origin, float radius, Vector2 direction, float distance = kAnyDistance,
                    int layers = kAllLayers, Triggers triggers = Triggers::Hit);
// Returns the collider at the point, or nullptr. If there are several, returns the one that was enabled first.
Collider2D* OverlapPoint(Vector2 point, int layers = kAllLayers, Triggers triggers = Triggers::Hit);
// Returns all colliders that touch the circle, or the point if the radius is 0, in the order in which they were
// enabled. Valid until the next query.
const std::vector<Collider2D*>& OverlapCircle(Vector2 center, float radius, int layers = kAllLayers,
                                              Triggers triggers = Triggers::Hit);

// Returns a number that changes whenever a collider on these layers is added, moved or removed. While the number is the
// same, so are the results of the queries above.
std::uint32_t ChangesOn(int layers);

}  // namespace Physics2D
}  // namespace engine
