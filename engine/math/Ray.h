#pragma once

#include "engine/math/Vector.h"

namespace engine {

// A half line, such as a camera's line of sight through a finger's position. `direction` has length 1.
struct Ray {
  Vector3 origin, direction{0, 0, 1};

  Ray() = default;
  Ray(const Vector3& origin, const Vector3& direction) : origin(origin), direction(direction.Normalized()) {}
  constexpr bool operator==(const Ray&) const = default;
  constexpr Vector3 At(float distance) const { return origin + direction * distance; }
};

}  // namespace engine
