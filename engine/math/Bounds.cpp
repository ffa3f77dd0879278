/*
 * Merges boxes, tests them for overlap and finds nearest points, one axis at a time. A default box
 * has no size but lies at the origin, so growing it keeps the origin inside.
 */
#include "engine/math/Bounds.h"

namespace engine {

void Bounds::Encapsulate(const Vector3& point) { Encapsulate(Bounds{point, {}}); }

void Bounds::Encapsulate(const Bounds& other) {
  Vector3 low = Min(), high = Max(), otherLow = other.Min(), otherHigh = other.Max();
  *this = FromMinMax({std::min(low.x, otherLow.x), std::min(low.y, otherLow.y), std::min(low.z, otherLow.z)},
                     {std::max(high.x, otherHigh.x), std::max(high.y, otherHigh.y), std::max(high.z, otherHigh.z)});
}

bool Bounds::Intersects(const Bounds& other) const {
  // Boxes overlap if, on each axis, their centers are no farther apart than both half sizes
  // together. Touching counts.
  Vector3 apart = center - other.center, reach = extents + other.extents;
  return std::abs(apart.x) <= reach.x && std::abs(apart.y) <= reach.y && std::abs(apart.z) <= reach.z;
}

Vector3 Bounds::ClosestPoint(const Vector3& p) const {
  Vector3 low = Min(), high = Max();
  return {Clamp(p.x, low.x, high.x), Clamp(p.y, low.y, high.y), Clamp(p.z, low.z, high.z)};
}

}  // namespace engine
