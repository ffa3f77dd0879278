#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Matrix.h"

#include <cmath>

namespace engine {

// Returns a box that contains `box` after `matrix` has moved, turned and stretched it.
inline Bounds Transformed(const Bounds& box, const Matrix& matrix) {
  auto reach = [&](int column) {
    return Vector3(std::abs(matrix.m[column][0]), std::abs(matrix.m[column][1]), std::abs(matrix.m[column][2]));
  };
  return {matrix.Point(box.center), reach(0) * box.extents.x + reach(1) * box.extents.y + reach(2) * box.extents.z};
}

// The space that a camera or the sun sees, between six planes.
class Frustum {
 public:
  explicit Frustum(const Matrix& toClip) {
    auto row = [&](int i) { return Plane{toClip.m[0][i], toClip.m[1][i], toClip.m[2][i], toClip.m[3][i]}; };
    Plane w = row(3);
    for (int i = 0; i < 3; i++) {
      Plane side = row(i);
      planes_[i * 2] = {w.x + side.x, w.y + side.y, w.z + side.z, w.d + side.d};
      planes_[i * 2 + 1] = {w.x - side.x, w.y - side.y, w.z - side.z, w.d - side.d};
    }
  }
  bool Sees(const Bounds& box) const {
    for (const Plane& p : planes_) {
      float reach = std::abs(p.x) * box.extents.x + std::abs(p.y) * box.extents.y + std::abs(p.z) * box.extents.z;
      if (p.x * box.center.x + p.y * box.center.y + p.z * box.center.z + p.d + reach < 0) return false;
    }
    return true;
  }

 private:
  struct Plane {
    float x, y, z, d;
  };
  Plane planes_[6];
};

}  // namespace engine
