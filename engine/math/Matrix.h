#pragma once

#include "engine/math/Quaternion.h"

namespace engine {

// A 4 by 4 matrix for column vectors, stored as m[column][row].
struct Matrix {
  float m[4][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}};

  static Matrix FromParts(const Vector3& position, const Quaternion& rotation, const Vector3& scale);
  // Converts from view space (x right, y up, z forward) to clip space with depths from -1 to 1.
  static Matrix Perspective(float verticalDegrees, float aspect, float near, float far);
  static Matrix Orthographic(float halfHeight, float aspect, float near, float far);

  Matrix operator*(const Matrix& right) const;
  Vector3 Point(const Vector3& p) const {  // with the translation
    return Direction(p) + Vector3{m[3][0], m[3][1], m[3][2]};
  }
  Vector3 Direction(const Vector3& d) const {  // without the translation
    return {m[0][0] * d.x + m[1][0] * d.y + m[2][0] * d.z, m[0][1] * d.x + m[1][1] * d.y + m[2][1] * d.z,
            m[0][2] * d.x + m[1][2] * d.y + m[2][2] * d.z};
  }
  Vector3 Project(const Vector3& p) const;  // with the division by the fourth coordinate
  // Returns the zero matrix if there is no inverse.
  Matrix Inverse() const;
};

}  // namespace engine
