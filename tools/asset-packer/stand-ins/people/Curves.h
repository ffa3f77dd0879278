#pragma once

#include "tools/asset-packer/stand-ins/craft/Clay.h"

#include <array>
#include <vector>

// The soft, rounded surfaces that people are made of.
namespace standins::people {

// One face of a net of points, with the surface's normals at its corners.
struct Patch {
  int row, column;
  // The corners, in this order: the point at `row` and `column`, the next one in the same row, the one diagonally
  // beside it, and the one in the next row.
  std::array<Vector3, 4> corners, normals;
};
// Returns the faces of a net, whose rows go upwards and whose columns go round with the yaw. A row that is given twice
// makes a crease.
std::vector<Patch> PatchesOf(const std::vector<std::vector<Vector3>>& net);
void AddPatch(Clay& clay, const Patch& patch, int color, const std::array<Vector2, 4>* uvs = nullptr);

struct Ring {
  float height, radius;
  int color = 0xFFFFFF;  // from this ring to the next
};
struct Lathe {
  Vector3 at;
  float depth = 1;  // along z, in relation to the width
  int sides = 12;
  float from = 0, to = 360;  // yaws in degrees
};
// A round body, as if turned on a lathe, from its lowest ring to its highest.
Clay Turn(const std::vector<Ring>& rings, const Lathe& lathe = {});

// Returns the direction on the ground of a yaw in degrees.
Vector3 Towards(float yaw);
// A ball around `middle`.
Clay Blob(const Vector3& size, const Vector3& middle, int color, int detail = 2);
// A wire through the points.
Clay Wire(const std::vector<Vector3>& points, float radius, int color);
// A flat face that can be seen from both sides. Straight lines from its first corner to all others must lie inside it.
Clay Flap(std::vector<Vector3> corners, int color);

}  // namespace standins::people
