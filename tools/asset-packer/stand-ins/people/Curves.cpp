/*
 * Makes the rounded surfaces of people from points and rings. Turn lays out a net of points, one
 * row for each ring, PatchesOf splits it into faces with smooth normals, and AddPatch adds each
 * face to the clay. The other functions make small shapes directly.
 */
#include "tools/asset-packer/stand-ins/people/Curves.h"

#include <algorithm>
#include <cmath>

namespace standins::people {
namespace {

// Steps in row and column to each corner, in the order that Patch describes.
constexpr int kSteps[4][2] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};

bool AreOne(const Vector3& a, const Vector3& b) { return (a - b).Length() < 1e-4f; }

}  // namespace

std::vector<Patch> PatchesOf(const std::vector<std::vector<Vector3>>& net) {
  int rows = static_cast<int>(net.size()), columns = static_cast<int>(net[0].size());
  bool isClosed = std::ranges::all_of(net, [](auto& row) { return AreOne(row.front(), row.back()); });
  std::vector<Vector3> sums(rows * columns);
  // Corners that share a sum share a normal. A row shrunk to one point uses a single sum, and in a
  // closed net the last column uses that of the first: with 13 columns, 12 % 12 is 0. Equal rows
  // keep separate sums, which makes the crease.
  auto sumAt = [&](const Patch& patch, int corner) -> Vector3& {
    int row = patch.row + kSteps[corner][0], column = patch.column + kSteps[corner][1];
    bool isPole = AreOne(net[row][0], net[row][1]);
    return sums[row * columns + (isPole ? 0 : isClosed ? column % (columns - 1) : column)];
  };
  std::vector<Patch> patches;
  for (int row = 0; row + 1 < rows; row++) {
    for (int column = 0; column + 1 < columns; column++) {
      Patch patch{row, column, {}, {}};
      auto& at = patch.corners;
      for (int i = 0; i < 4; i++) at[i] = net[row + kSteps[i][0]][column + kSteps[i][1]];
      // Between two equal rows there is no face, and its normal would mean nothing.
      if (AreOne(at[0], at[3]) && AreOne(at[1], at[2])) continue;
      Vector3 normal = Cross((at[2] - at[0]).Normalized(), (at[3] - at[1]).Normalized()).Normalized();
      for (int i = 0; i < 4; i++) sumAt(patch, i) += normal;
      patches.push_back(patch);
    }
  }
  // A second pass, because a sum is complete only after all faces around the corner have been
  // added.
  for (Patch& patch : patches) {
    for (int i = 0; i < 4; i++) patch.normals[i] = sumAt(patch, i).Normalized();
  }
  return patches;
}

void AddPatch(Clay& clay, const Patch& patch, int color, const std::array<Vector2, 4>* uvs) {
  std::vector<Vector3> corners, normals;
  std::vector<Vector2> places;
  for (int i = 0; i < 4; i++) {
    // Drops one of two equal neighbours, so a face at a pole becomes a triangle. Normals and uvs
    // are skipped with it to stay in step.
    if (AreOne(patch.corners[i], patch.corners[(i + 1) % 4])) continue;
    corners.push_back(patch.corners[i]);
    normals.push_back(patch.normals[i]);
    if (uvs) places.push_back((*uvs)[i]);
  }
  if (corners.size() >= 3) clay.Face(corners, color, places).Curved(normals);
}

Clay Turn(const std::vector<Ring>& rings, const Lathe& lathe) {
  std::vector<std::vector<Vector3>> net;
  for (const Ring& ring : rings) {
    auto& row = net.emplace_back();
    // One more point than sides; over a full circle the last meets the first and closes the net.
    for (int side = 0; side <= lathe.sides; side++) {
      float part = static_cast<float>(side) / static_cast<float>(lathe.sides);
      Vector3 out = Towards(std::lerp(lathe.from, lathe.to, part)) * ring.radius;
      row.push_back(lathe.at + Vector3(out.x, ring.height, out.z * lathe.depth));
    }
  }
  Clay clay;
  for (const Patch& patch : PatchesOf(net)) AddPatch(clay, patch, rings[patch.row].color);
  return clay;
}

// Yaw 0 looks along z and 90 along x.
Vector3 Towards(float yaw) { return {std::sin(yaw / engine::kDegrees), 0, std::cos(yaw / engine::kDegrees)}; }

Clay Blob(const Vector3& size, const Vector3& middle, int color, int detail) {
  return Clay().Ball(size, middle - Vector3(0, size.y / 2, 0), color, detail);
}

Clay Wire(const std::vector<Vector3>& points, float radius, int color) {
  Clay clay;
  for (std::size_t i = 1; i < points.size(); i++) {
    // Each piece reaches half a radius past its points, which fills the gaps at bends.
    Vector3 overlap = (points[i] - points[i - 1]).Normalized() * (radius / 2);
    clay.Add(Stick(points[i - 1] - overlap, points[i] + overlap, radius, radius, color, 4));
  }
  return clay;
}

Clay Flap(std::vector<Vector3> corners, int color) {
  Clay clay;
  clay.Face(corners, color);
  // Reverses the winding but keeps the first corner, from which the face is spread.
  std::reverse(corners.begin() + 1, corners.end());
  return clay.Face(corners, color);
}

}  // namespace standins::people
