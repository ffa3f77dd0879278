/*
 * Holds the data of a shape and makes sure that it fits together before renderers see it. SetData
 * checks the lists, adds missing normals, computes the box and then takes a new version, by which
 * renderers notice the change. Combine relies on this: it reads normals and corners of its parts
 * without testing them again.
 */
#include "engine/render/shapes/Mesh.h"

#include "engine/render/painter/Versions.h"
#include "engine/render/shapes/MeshBuilder.h"
#include "engine/render/shapes/Vertex.h"
#include "engine/scene/Resources.h"

#include <algorithm>
#include <stdexcept>

namespace engine {
namespace {

static const AssetMaker<Mesh> maker("mesh", [](const std::string& bytes, const std::string& name) {
  return Mesh::Read(bytes, name);
});

void Check(const MeshData& data) {
  std::size_t count = data.positions.size();
  auto fits = [&](std::size_t others) { return others == 0 || others == count; };
  if (!fits(data.normals.size()) || !fits(data.uvs.size()) || !fits(data.colors.size()) || !fits(data.marks.size()) ||
      !fits(data.weights.size())) {
    throw std::invalid_argument("A mesh needs as many normals, colours and so on as it has vertices");
  }
  for (auto& piece : data.triangles) {
    bool isWhole = piece.size() % 3 == 0;
    if (!isWhole || std::ranges::any_of(piece, [&](int i) { return i < 0 || static_cast<std::size_t>(i) >= count; })) {
      throw std::invalid_argument("A triangle of a mesh has corners that are not there");
    }
  }
  for (auto& weights : data.weights) {
    for (int bone : weights.bones) {
      // Bone 0 is allowed even without bind poses, because unused entries of the weights are 0.
      // With two bind poses, bones 0 and 1 pass and 2 fails.
      if (bone < 0 || (bone > 0 && static_cast<std::size_t>(bone) >= data.bindPoses.size())) {
        throw std::invalid_argument("A vertex of a mesh hangs on a bone that is not there");
      }
    }
  }
}

std::vector<Vector3> NormalsOf(const MeshData& data) {
  std::vector<Vector3> normals(data.positions.size());
  for (auto& piece : data.triangles) {
    for (std::size_t i = 0; i < piece.size(); i += 3) {
      const Vector3 &a = data.positions[piece[i]], &b = data.positions[piece[i + 1]], &c = data.positions[piece[i + 2]];
      Vector3 normal = Cross(b - a, c - a);  // longer for larger triangles, so that they count for more
      for (int corner = 0; corner < 3; corner++) normals[piece[i + corner]] += normal;
    }
  }
  for (Vector3& normal : normals) {
    float length = normal.Length();
    // A vertex that belongs to no triangle, or just to triangles without area, has a sum of 0,
    // which cannot be divided by its length.
    normal = length > 0 ? normal / length : Vector3::Up();
  }
  return normals;
}

}  // namespace

std::shared_ptr<Mesh> Mesh::Read(std::string_view xml, const std::string& fileName) {
  return std::make_shared<Mesh>(MeshBuilder::Read(xml, fileName));
}

void Mesh::SetData(MeshData data) {
  // Comes first because NormalsOf uses the corners as indices without a test. If it throws, the
  // mesh still has its former shape.
  Check(data);
  if (data.normals.empty()) data.normals = NormalsOf(data);
  data_ = std::move(data);
  bounds_ = {};
  if (!data_.positions.empty()) {
    // Begins at a vertex, as a box begun at the origin would include the origin too.
    bounds_.center = data_.positions[0];
    for (const Vector3& position : data_.positions) bounds_.Encapsulate(position);
  }
  version_ = NewVersion();
}

MeshData Mesh::Combine(const std::vector<Part>& parts, bool asOnePiece) {
  MeshData whole;
  if (asOnePiece) whole.triangles.emplace_back();
  // If one part has marks, the vertices of the others get 0, since the list must be as long as
  // that of the positions. Weights are not taken over.
  bool hasMarks = std::ranges::any_of(parts, [](auto& part) { return !part.mesh->Data().marks.empty(); });
  for (const Part& part : parts) {
    const MeshData& data = part.mesh->Data();
    if (!asOnePiece) whole.triangles.emplace_back();
    // Copies only the vertices that this piece uses.
    NormalTurn turn(part.place);
    // Gives the new index of each old vertex, or -1 before it is copied, so that triangles go on
    // sharing vertices: in an empty mesh, corners 7, 9, 8, 7, 8, 3 become 0, 1, 2, 0, 2, 3.
    std::vector<int> moved(data.positions.size(), -1);
    for (int corner : data.triangles.at(part.piece)) {
      if (moved[corner] < 0) {
        moved[corner] = static_cast<int>(whole.positions.size());
        whole.positions.push_back(part.place.Point(data.positions[corner]));
        whole.normals.push_back(turn(data.normals[corner]));
        whole.uvs.push_back(data.uvs.empty() ? Vector2() : data.uvs[corner]);
        whole.colors.push_back(data.colors.empty() ? Color() : data.colors[corner]);
        if (hasMarks) whole.marks.push_back(data.marks.empty() ? 0 : data.marks[corner]);
      }
      whole.triangles.back().push_back(moved[corner]);
    }
  }
  return whole;
}

}  // namespace engine
