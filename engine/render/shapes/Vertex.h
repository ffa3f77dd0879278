#pragma once

#include "engine/math/Color.h"
#include "engine/math/Matrix.h"

#include <cstdint>
#include <vector>

namespace engine {

// A colour in four bytes, as vertices carry it: red in the lowest one.
constexpr std::uint32_t PackColor(const Color& color) {
  auto byte = [](float part) { return static_cast<std::uint32_t>(Clamp01(part) * 255 + 0.5f); };
  return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

// A packed colour, tinted.
constexpr std::uint32_t Multiply(std::uint32_t packed, const Color& tint) {
  if (tint == Color()) return packed;
  auto byte = [&](int shift) { return static_cast<int>(packed >> shift & 0xFF); };
  return PackColor(Color::FromBytes(byte(0), byte(8), byte(16), byte(24)) * tint);
}

// One corner of a surface in the world, as the card gets it.
struct Vertex {
  Vector3 position;
  std::uint32_t normal = 0;  // x, y, z and the mark (see MeshData), in a signed byte each
  Vector2 uv;
  std::uint32_t color = 0xFFFFFFFF;

  bool operator==(const Vertex&) const = default;
  float Mark() const { return static_cast<float>(static_cast<std::int8_t>(normal >> 24)) / 127; }
  static std::uint32_t PackNormal(const Vector3& normal, float mark = 0);
};

// Turns normals with a matrix so that they stay upright on surfaces that it stretches.
class NormalTurn {
 public:
  explicit NormalTurn(const Matrix& matrix);
  Vector3 operator()(const Vector3& normal) const {
    return (x_ * normal.x + y_ * normal.y + z_ * normal.z).Normalized();
  }
  // The matrix mirrors: triangles change the direction of their corners.
  bool IsMirrored() const { return isMirrored_; }

 private:
  Vector3 x_, y_, z_;
  bool isMirrored_;
};

// What a renderer shows at this moment: triangles in the world, as three indices each. The indices of one piece stand
// together, one piece for each of the renderer's materials.
struct Surface {
  std::vector<Vertex> vertices;
  std::vector<std::uint32_t> indices;
  std::vector<std::uint32_t> pieces;  // where the indices of each piece end
  bool isMirrored = false;            // the corners of its triangles were turned round for that

  // Keeps its memory.
  void Clear() {
    vertices.clear();
    indices.clear();
    pieces.clear();
    isMirrored = false;
  }
};

}  // namespace engine
