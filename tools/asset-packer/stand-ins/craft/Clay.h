#pragma once

#include "engine/math/Vector.h"
#include "tools/asset-packer/stand-ins/craft/Palette.h"

#include <string>
#include <string_view>
#include <vector>

namespace standins {

using engine::Vector2;
using engine::Vector3;

class Skeleton;

// A thing kneaded from simple shapes. It stands on the ground around 0/0; its front looks along z, and a cell of the
// town is 1 wide. A shape's place is the middle of its lower side. What is said about the latest shape follows it:
//
//   clay.Ball({1, 0.8f, 1}, {0, 0.2f, 0}, kPumpkin).Cylinder(0.06f, 0.2f, {0, 1, 0}, kStem).Turned({0, 0, 15});
class Clay {
 public:
  Clay& Box(const Vector3& size, const Vector3& at, int color, float bevel = 0.04f);
  Clay& Ball(const Vector3& size, const Vector3& at, int color, int detail = 2);
  Clay& Cylinder(float radius, float height, const Vector3& at, int color, int sides = 12);
  Clay& Cone(float radius, float radiusAbove, float height, const Vector3& at, int color, int sides = 12);
  // With its ridge along z.
  Clay& Roof(const Vector3& size, const Vector3& at, int color);
  Clay& Disc(float radius, const Vector3& at, int color) { return Cylinder(radius, 0.04f, at, color, 20); }
  // Flat on the ground, and upright around its middle, facing along z: both show the material's texture.
  Clay& Plane(Vector2 size, const Vector3& at, int color = 0xFFFFFF);
  Clay& Picture(Vector2 size, const Vector3& at, int color = 0xFFFFFF);
  // A flat face through these corners, which go round clockwise for whoever sees it, and bulge outwards.
  Clay& Face(const std::vector<Vector3>& corners, int color, const std::vector<Vector2>& uvs = {});
  // A softly shaded net of corners, row after row. Seen from its front, columns go to the right and rows upwards.
  struct Corner {
    Vector3 at;
    int color;
    float alpha = 1;
  };
  Clay& Sheet(int columns, const std::vector<Corner>& corners);

  // About its place: pitch, yaw and roll in degrees.
  Clay& Turned(const Vector3& angles);
  // Its colour at the upper end.
  Clay& Above(int color);
  // For a face that is part of a curved surface: where that looks at each of its corners.
  Clay& Curved(const std::vector<Vector3>& normals);
  // How much it shines at night, or sways in the wind.
  Clay& Marked(float mark);
  // Along its own axes, before it is turned.
  Clay& Stretched(const Vector3& factors);

  // All shapes that follow no bone yet move with this one.
  Clay& Follow(std::string_view bone);
  // The same mark for all shapes so far.
  Clay& AllMarked(float mark);

  // A whole other thing, which is turned about the vertical.
  Clay& Add(const Clay& other, const Vector3& at = {}, float scale = 1, float yaw = 0);
  // The same, turned in any way.
  Clay& AddTurned(const Clay& other, const Vector3& at, const Vector3& angles, float scale = 1);

  bool IsEmpty() const { return shapes_.empty(); }
  // Those that its shapes follow, in the order in which the mesh has them.
  std::vector<std::string> Bones() const;
  // As a .mesh file: a stiff one, or one that hangs on the bones of a skeleton.
  std::string Xml(const Skeleton* skeleton = nullptr) const;

 private:
  struct Shape {
    std::string measures;  // the element with its own attributes
    std::string bone;
    Vector3 at, angles, scale = Vector3::One();
    float mark = 0;
    int color = 0, above = 0;
  };
  Clay& Put(std::string measures, const Vector3& at, int color);

  std::vector<Shape> shapes_;
};

// A cone from one point to another.
Clay Stick(const Vector3& from, const Vector3& to, float radius, float radiusAtEnd, int color, int sides = 6);

// A number as files have it: short, and without a minus before 0.
std::string Short(float number);
std::string Short(const Vector3& vector);

}  // namespace standins
