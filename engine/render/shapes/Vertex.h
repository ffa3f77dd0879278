#pragma once

#include "engine/math/Color.h"
#include "engine/math/Matrix.h"

#include <cstdint>
#include <vector>

namespace engine {

// Returns a colour in four bytes, as vertices store it, with red in the lowest byte.
constexpr std::uint32_t PackColor(const Color& color) {
  auto byte = [](float part) { return static_cast<std::uint32_t>(Clamp01(part) * 255 + 0.5f); };
  return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

// Returns a packed colour multiplied by `tint`.
constexpr std::uint32_t Multiply(std::uint32_t packed, const Color& tint) {
  if (tint == Color()) return packed;
  auto byte = [&](int shift) { return static_cast<int>(packed >> shift & 0xFF); };
  return PackColor(Color::FromBytes(byte(0), byte(8), byte(16), byte(24)) * tint);
}

// A vertex in world space, as it is sent to the graphics card.
struct Vertex {
  Vector3 position;
  std::uint32_t normal = 0;  // x, y, z and the mark (see MeshData), in a signed byte each
  Vector2 uv;
  std::uint32_t color = 0xFFFFFFFF;

  bool operator==(const Vertex&) const = default;
  float Mark() const { return static_cast<float>(static_cast<std::int8_t>(normal >> 24)) / 127; }
  static std::uint32_t PackNormal(const Vector3& normal, float mark = 0);
};

// Transforms normals by a matrix, so that they stay perpendicular to surfaces that the matrix stretches.
class NormalTurn {
 public:
  explicit NormalTurn(const Matrix& matrix);
  Vector3 operator()(const Vector3& normal) const {
    return (x_ * normal.x + y_ * normal.y + z_ * normal.z).Normalized();
  }
  // Whether the matrix mirrors, so that the corners of triangles must be reversed.
  bool IsMirrored() const { return isMirrored_; }

 private:
  Vector3 x_, y_, z_;
  bool isMirrored_;
};

// The triangles that a renderer shows at this moment, in world space, with three indices each. There is one piece for
// each of the renderer's materials, and the indices of a piece stand together.
struct Geometry {
  std::vector<Vertex> vertices;
  std::vector<std::uint32_t> indices;
  std::vector<std::uint32_t> pieces;  // where the indices of each piece end
  bool isMirrored = false;            // mirrored by the object's matrix, so the corners of its triangles were reversed

  // Keeps the allocated memory for the next use.
  void Clear() {
    vertices.clear();
    indices.clear();
    pieces.clear();
    isMirrored = false;
  }
};

}  // namespace engine
