/*
 * Builds, combines and inverts the matrices that take points from an object to the screen. Vectors
 * are columns, so in a product the right matrix acts first, and the translation is in the last
 * column. Projection matrices also fill the fourth coordinate, which Project() divides by and
 * Point() ignores.
 */
#include "engine/math/Matrix.h"

namespace engine {

Matrix Matrix::FromParts(const Vector3& position, const Quaternion& rotation, const Vector3& scale) {
  const Quaternion& q = rotation;
  float x2 = 2 * q.x, y2 = 2 * q.y, z2 = 2 * q.z;
  float xx = q.x * x2, yy = q.y * y2, zz = q.z * z2, xy = q.x * y2, xz = q.x * z2, yz = q.y * z2;
  float wx = q.w * x2, wy = q.w * y2, wz = q.w * z2;
  // The first three columns are the turned x, y and z axes, each multiplied by its own scale. So
  // scaling comes first, then rotation, then translation. The rotation must have length 1.
  return {{{(1 - yy - zz) * scale.x, (xy + wz) * scale.x, (xz - wy) * scale.x, 0},
           {(xy - wz) * scale.y, (1 - xx - zz) * scale.y, (yz + wx) * scale.y, 0},
           {(xz + wy) * scale.z, (yz - wx) * scale.z, (1 - xx - yy) * scale.z, 0},
           {position.x, position.y, position.z, 1}}};
}

Matrix Matrix::Perspective(float verticalDegrees, float aspect, float near, float far) {
  // At 90 degrees this is 1 / tan(45°) = 1: a point as high as it is far away lands on the upper
  // edge.
  float height = 1 / std::tan(verticalDegrees / 2 / kDegrees);
  float depth = far - near;
  // The 1 copies z into the fourth coordinate, so that the division makes distant things smaller.
  // With near 1 and far 3, z = 1 gives (2 - 3) / 1 = -1 and z = 3 gives (6 - 3) / 3 = 1.
  return {{{height / aspect, 0, 0, 0},
           {0, height, 0, 0},
           {0, 0, (far + near) / depth, 1},
           {0, 0, -2 * far * near / depth, 0}}};
}

Matrix Matrix::Orthographic(float halfHeight, float aspect, float near, float far) {
  float depth = far - near;
  return {{{1 / (halfHeight * aspect), 0, 0, 0},
           {0, 1 / halfHeight, 0, 0},
           {0, 0, 2 / depth, 0},
           {0, 0, -(far + near) / depth, 1}}};
}

Matrix Matrix::operator*(const Matrix& right) const {
  Matrix product;
  for (int column = 0; column < 4; column++) {
    const float* r = right.m[column];
    for (int row = 0; row < 4; row++) {
      product.m[column][row] = m[0][row] * r[0] + m[1][row] * r[1] + m[2][row] * r[2] + m[3][row] * r[3];
    }
  }
  return product;
}

Vector3 Matrix::Project(const Vector3& p) const {
  float w = m[0][3] * p.x + m[1][3] * p.y + m[2][3] * p.z + m[3][3];
  // A point with w = 0 has no finite projection; it is returned undivided.
  return w == 0 ? Point(p) : Point(p) / w;
}

Matrix Matrix::Inverse() const {
  // The determinants of the 2 by 2 blocks of the first two and of the last two columns.
  auto pair = [this](int column, int a, int b) {
    // Calculates in double, because the difference of two nearly equal products would lose most of
    // its digits in float.
    return static_cast<double>(m[column][a]) * m[column + 1][b] - static_cast<double>(m[column][b]) * m[column + 1][a];
  };
  double s01 = pair(0, 0, 1), s02 = pair(0, 0, 2), s03 = pair(0, 0, 3), s12 = pair(0, 1, 2), s13 = pair(0, 1, 3),
         s23 = pair(0, 2, 3);
  double c01 = pair(2, 0, 1), c02 = pair(2, 0, 2), c03 = pair(2, 0, 3), c12 = pair(2, 1, 2), c13 = pair(2, 1, 3),
         c23 = pair(2, 2, 3);
  // Combines each block of the first two columns with the block of the other two rows in the last
  // two columns.
  double determinant = s01 * c23 - s02 * c13 + s03 * c12 + s12 * c03 - s13 * c02 + s23 * c01;
  Matrix result{{{}, {}, {}, {}}};
  // Also catches infinite and NaN entries, so callers get zeros instead of NaN.
  if (determinant == 0 || !std::isfinite(determinant)) return result;

  auto set = [&](int column, int row, double value) {
    result.m[column][row] = static_cast<float>(value / determinant);
  };
  const auto& a = m;
  set(0, 0, a[1][1] * c23 - a[1][2] * c13 + a[1][3] * c12);
  set(0, 1, -a[0][1] * c23 + a[0][2] * c13 - a[0][3] * c12);
  set(0, 2, a[3][1] * s23 - a[3][2] * s13 + a[3][3] * s12);
  set(0, 3, -a[2][1] * s23 + a[2][2] * s13 - a[2][3] * s12);
  set(1, 0, -a[1][0] * c23 + a[1][2] * c03 - a[1][3] * c02);
  set(1, 1, a[0][0] * c23 - a[0][2] * c03 + a[0][3] * c02);
  set(1, 2, -a[3][0] * s23 + a[3][2] * s03 - a[3][3] * s02);
  set(1, 3, a[2][0] * s23 - a[2][2] * s03 + a[2][3] * s02);
  set(2, 0, a[1][0] * c13 - a[1][1] * c03 + a[1][3] * c01);
  set(2, 1, -a[0][0] * c13 + a[0][1] * c03 - a[0][3] * c01);
  set(2, 2, a[3][0] * s13 - a[3][1] * s03 + a[3][3] * s01);
  set(2, 3, -a[2][0] * s13 + a[2][1] * s03 - a[2][3] * s01);
  set(3, 0, -a[1][0] * c12 + a[1][1] * c02 - a[1][2] * c01);
  set(3, 1, a[0][0] * c12 - a[0][1] * c02 + a[0][2] * c01);
  set(3, 2, -a[3][0] * s12 + a[3][1] * s02 - a[3][2] * s01);
  set(3, 3, a[2][0] * s12 - a[2][1] * s02 + a[2][2] * s01);
  return result;
}

}  // namespace engine
