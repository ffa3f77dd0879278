#pragma once

#include "engine/math/Vector.h"

namespace engine {

// A half line: what a camera sees under a finger, or where a probe looks. Its direction has length 1.
struct Ray {
  Vector3 origin, direction{0, 0, 1};

  Ray() = default;
  Ray(const Vector3& origin, const Vector3& direction) : origin(origin), direction(direction.Normalized()) {}
  constexpr bool operator==(const Ray&) const = default;
  constexpr Vector3 At(float distance) const { return origin + direction * distance; }
};

}  // namespace engine
