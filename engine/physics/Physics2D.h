#pragma once

#include "engine/physics/Physics.h"

#include <cstdint>

namespace engine {

class Collider2D;

// What a ray or a circle meets in the flat world: true when it is anything at all.
struct RayHit2D {
  Collider2D* collider = nullptr;
  Vector2 point, normal;
  float distance = 0;

  explicit operator bool() const { return collider != nullptr; }
};

// The same questions about the flat world, in which depth does not count.
namespace Physics2D {

using Physics::kAllLayers;
using Physics::kAnyDistance;

// The nearest hit.
RayHit2D Raycast(Vector2 origin, Vector2 direction, float distance = kAnyDistance, int layers = kAllLayers,
                 Triggers triggers = Triggers::Hit);
RayHit2D CircleCast(Vector2 origin, float radius, Vector2 direction, float distance = kAnyDistance,
                    int layers = kAllLayers, Triggers triggers = Triggers::Hit);
// The oldest collider at the point, or nothing.
Collider2D* OverlapPoint(Vector2 point, int layers = kAllLayers, Triggers triggers = Triggers::Hit);
// All colliders that touch the circle, or the point when it has no radius; the oldest first. Valid until the next
// question.
const std::vector<Collider2D*>& OverlapCircle(Vector2 center, float radius, int layers = kAllLayers,
                                              Triggers triggers = Triggers::Hit);

// Another number whenever a collider on these layers has come, moved or gone: as long as it is the same, so are the
// answers to the questions above.
std::uint32_t ChangesOn(int layers);

}  // namespace Physics2D
}  // namespace engine
