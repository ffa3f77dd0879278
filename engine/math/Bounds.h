#pragma once

#include "engine/math/Vector.h"

namespace engine {

// A rectangle; x and y are its lower left corner.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;

  constexpr bool operator==(const Rect&) const = default;
  constexpr Vector2 Min() const { return {x, y}; }
  constexpr Vector2 Max() const { return {x + width, y + height}; }
  constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }
  constexpr Vector2 Size() const { return {width, height}; }
  constexpr bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
  constexpr bool Overlaps(const Rect& r) const {
    return r.x < x + width && x < r.x + r.width && r.y < y + height && y < r.y + r.height;
  }
};

// A box whose sides are parallel to the axes of the world.
struct Bounds {
  Vector3 center, extents;  // extents: half the size

  constexpr bool operator==(const Bounds&) const = default;
  constexpr Vector3 Min() const { return center - extents; }
  constexpr Vector3 Max() const { return center + extents; }
  constexpr Vector3 Size() const { return extents * 2; }
  static constexpr Bounds FromMinMax(const Vector3& min, const Vector3& max) {
    return {(min + max) * 0.5f, (max - min) * 0.5f};
  }
  void Encapsulate(const Vector3& point);
  void Encapsulate(const Bounds& other);
  constexpr bool Contains(const Vector3& p) const {
    Vector3 low = Min(), high = Max();
    return p.x >= low.x && p.x <= high.x && p.y >= low.y && p.y <= high.y && p.z >= low.z && p.z <= high.z;
  }
  bool Intersects(const Bounds& other) const;
  // Returns the point of the box that is nearest to `p`, or `p` if it lies inside.
  Vector3 ClosestPoint(const Vector3& p) const;
};

}  // namespace engine
