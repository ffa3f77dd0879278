#include "engine/render/shapes/Vertex.h"

namespace engine {

std::uint32_t Vertex::PackNormal(const Vector3& normal, float mark) {
  auto byte = [](float part) {
    return static_cast<std::uint32_t>(static_cast<std::uint8_t>(static_cast<int>(Clamp(part, -1, 1) * 127)));
  };
  return byte(normal.x) | byte(normal.y) << 8 | byte(normal.z) << 16 | byte(mark) << 24;
}

// Computes the rows of the inverse matrix without the division, because only directions count.
NormalTurn::NormalTurn(const Matrix& matrix) {
  auto axis = [&](int column) { return Vector3(matrix.m[column][0], matrix.m[column][1], matrix.m[column][2]); };
  Vector3 x = axis(0), y = axis(1), z = axis(2);
  x_ = Cross(y, z);
  y_ = Cross(z, x);
  z_ = Cross(x, y);
  isMirrored_ = Dot(x, x_) < 0;
  if (!isMirrored_) return;
  x_ = -x_;
  y_ = -y_;
  z_ = -z_;
}

}  // namespace engine
