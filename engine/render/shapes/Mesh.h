#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix.h"
#include "engine/scene/Asset.h"

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// What a mesh is made of. Everything but the positions and the triangles may be missing.
struct MeshData {
  // How the vertices of a skinned mesh hang on its bones.
  struct Weights {
    std::array<int, 4> bones{};
    std::array<float, 4> parts{1, 0, 0, 0};  // sum 1
  };

  std::vector<Vector3> positions;
  std::vector<Vector3> normals;  // without them they are computed from the triangles
  std::vector<Vector2> uvs;
  std::vector<Color> colors;
  // What the shader makes of it, from 0 to 1: how far the wind moves a leaf, how much a window shines at night; on a
  // face 1 for the eyes and 0.5 for the mouth. On people, what has a mark is not dyed in the colour of skin or hair.
  std::vector<float> marks;
  std::vector<Weights> weights;
  std::vector<Matrix> bindPoses;  // for each bone, from the mesh's space into the bone's
  // The corners of the triangles, clockwise for whoever looks at the front; one list for each material.
  std::vector<std::vector<int>> triangles;
};

// A shape that renderers draw. Code that makes shapes gives the same mesh new data when they change.
class Mesh final : public Asset {
 public:
  Mesh() = default;
  explicit Mesh(MeshData data) { SetData(std::move(data)); }
  // From a file of shapes; see Shapes.h.
  static std::shared_ptr<Mesh> Read(std::string_view xml, const std::string& fileName);
  // One mesh of many parts, each in its place.
  struct Part {
    std::shared_ptr<const Mesh> mesh;
    int piece = 0;  // which list of its triangles
    Matrix place;
  };
  // With one list of triangles for all, or one for each part.
  static MeshData Combine(const std::vector<Part>& parts, bool asOnePiece);

  const MeshData& Data() const { return data_; }
  // Throws std::invalid_argument when a triangle or a weight points at what is not there.
  void SetData(MeshData data);
  void Clear() { SetData({}); }

  int PieceCount() const { return static_cast<int>(data_.triangles.size()); }
  const Bounds& LocalBounds() const { return bounds_; }
  // Another one with every change, and never that of another mesh; 0 while it has had no data.
  std::uint64_t Version() const { return version_; }

 private:
  MeshData data_;
  Bounds bounds_;
  std::uint64_t version_ = 0;
};

}  // namespace engine
