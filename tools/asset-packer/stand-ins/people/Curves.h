#pragma once

#include "tools/asset-packer/stand-ins/craft/Clay.h"

#include <array>
#include <vector>

// The soft, rounded surfaces that people are made of.
namespace standins::people {

// One mesh of a net of points, with the directions in which the surface looks at its corners.
struct Patch {
  int row, column;
  // At its own row and column, the next column, both next, the next row.
  std::array<Vector3, 4> corners, normals;
};
// The net's rows go upwards and its columns round with the yaw. Where a row is given twice there is a crease.
std::vector<Patch> PatchesOf(const std::vector<std::vector<Vector3>>& net);
void AddPatch(Clay& clay, const Patch& patch, int color, const std::array<Vector2, 4>* uvs = nullptr);

struct Ring {
  float height, radius;
  int color = 0xFFFFFF;  // from here to the next one
};
struct Lathe {
  Vector3 at;
  float depth = 1;  // along z, against its width
  int sides = 12;
  float from = 0, to = 360;  // yaw
};
// What is turned on a lathe, from its lowest ring to its highest.
Clay Turn(const std::vector<Ring>& rings, const Lathe& lathe = {});

// Where a yaw in degrees points, on the ground.
Vector3 Towards(float yaw);
// Around its middle.
Clay Blob(const Vector3& size, const Vector3& middle, int color, int detail = 2);
// Through some points.
Clay Wire(const std::vector<Vector3>& points, float radius, int color);
// Flat, seen from both sides; its corners must all be seen from the first.
Clay Flap(std::vector<Vector3> corners, int color);

}  // namespace standins::people
