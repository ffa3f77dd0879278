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

// The data of a mesh. Everything except the positions and the triangles may be empty.
struct MeshData {
  // How much each bone moves a vertex of a skinned mesh.
  struct Weights {
    std::array<int, 4> bones{};
    std::array<float, 4> parts{1, 0, 0, 0};  // their sum is 1
  };

  std::vector<Vector3> positions;
  std::vector<Vector3> normals;  // if empty, they are computed from the triangles
  std::vector<Vector2> uvs;
  std::vector<Color> colors;
  // A number from 0 to 1 for each vertex, whose meaning depends on the shader: how far the wind moves a leaf, how much
  // a window shines at night; on a face 1 for the eyes and 0.5 for the mouth. On people, vertices with a mark do not
  // get the colour of skin or hair.
  std::vector<float> marks;
  std::vector<Weights> weights;
  std::vector<Matrix> bindPoses;  // for each bone, from the mesh's space to the bone's
  // The vertices of the triangles, clockwise when seen from the front; one list for each material.
  std::vector<std::vector<int>> triangles;
};

// A shape that renderers draw. After SetData, all renderers that share the mesh draw the new shape.
class Mesh final : public Asset {
 public:
  Mesh() = default;
  explicit Mesh(MeshData data) { SetData(std::move(data)); }
  // Reads a file of shapes; see MeshBuilder.h.
  static std::shared_ptr<Mesh> Read(std::string_view xml, const std::string& fileName);
  // A part of a combined mesh, and its place there.
  struct Part {
    std::shared_ptr<const Mesh> mesh;
    int piece = 0;  // index of the list of triangles that is used
    Matrix place;
  };
  // Combines the parts, with one list of triangles for all or one for each part.
  static MeshData Combine(const std::vector<Part>& parts, bool asOnePiece);

  const MeshData& Data() const { return data_; }
  // Throws std::invalid_argument if the data do not fit together, for example if a triangle refers to a missing vertex.
  void SetData(MeshData data);
  void Clear() { SetData({}); }

  int PieceCount() const { return static_cast<int>(data_.triangles.size()); }
  const Bounds& LocalBounds() const { return bounds_; }
  // Changes whenever the data does, and is never the same for two meshes; 0 until the mesh gets data.
  std::uint64_t Version() const { return version_; }

 private:
  MeshData data_;
  Bounds bounds_;
  std::uint64_t version_ = 0;
};

}  // namespace engine
