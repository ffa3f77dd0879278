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

// A model made of simple shapes. It stands on the ground around 0/0; its front looks along z, and a cell of the town is
// 1 wide. `at` is the middle of a shape's lower side. Turned(), Above() and the like change the shape that was added
// last:
//
//   clay.Ball({1, 0.8f, 1}, {0, 0.2f, 0}, kPumpkin).Cylinder(0.06f, 0.2f, {0, 1, 0}, kStem).Turned({0, 0, 15});
class Clay {
 public:
  Clay& Box(const Vector3& size, const Vector3& at, int color, float bevel = 0.04f);
  Clay& Ball(const Vector3& size, const Vector3& at, int color, int detail = 2);
  Clay& Cylinder(float radius, float height, const Vector3& at, int color, int sides = 12);
  Clay& Cone(float radius, float radiusAbove, float height, const Vector3& at, int color, int sides = 12);
  // Adds a roof whose ridge runs along z.
  Clay& Roof(const Vector3& size, const Vector3& at, int color);
  Clay& Disc(float radius, const Vector3& at, int color) { return Cylinder(radius, 0.04f, at, color, 20); }
  // Plane() and Picture() show the material's texture. A plane lies flat on the ground. A picture stands upright around
  // `at` and faces along z.
  Clay& Plane(Vector2 size, const Vector3& at, int color = 0xFFFFFF);
  Clay& Picture(Vector2 size, const Vector3& at, int color = 0xFFFFFF);
  // Adds a flat face with a convex outline. Seen from its front, the corners go round clockwise.
  Clay& Face(const std::vector<Vector3>& corners, int color, const std::vector<Vector2>& uvs = {});
  // Adds a softly shaded surface through a grid of corners, given row by row. Seen from its front, columns go to the
  // right and rows upwards.
  struct Corner {
    Vector3 at;
    int color;
    float alpha = 1;
  };
  Clay& Sheet(int columns, const std::vector<Corner>& corners);

  // Turns the shape about its place, by pitch, yaw and roll in degrees.
  Clay& Turned(const Vector3& angles);
  // Sets the colour of the shape's upper end.
  Clay& Above(int color);
  // For a face that is part of a curved surface: sets that surface's normal at each corner.
  Clay& Curved(const std::vector<Vector3>& normals);
  // Sets how much the shape shines at night or sways in the wind, depending on its material.
  Clay& Marked(float mark);
  // Stretches the shape along its own axes, before it is turned.
  Clay& Stretched(const Vector3& factors);

  // Makes all shapes that follow no bone yet move with this one.
  Clay& Follow(std::string_view bone);
  // Sets the same mark for all shapes so far.
  Clay& AllMarked(float mark);

  // Adds a copy of another model, turned about the vertical by `yaw` degrees.
  Clay& Add(const Clay& other, const Vector3& at = {}, float scale = 1, float yaw = 0);
  // Like Add(), but turned by pitch, yaw and roll.
  Clay& AddTurned(const Clay& other, const Vector3& at, const Vector3& angles, float scale = 1);

  bool IsEmpty() const { return shapes_.empty(); }
  // Returns the bones that the shapes follow, in the order in which the mesh has them.
  std::vector<std::string> Bones() const;
  // Returns the content of a .mesh file. With a skeleton, the mesh moves with its bones; without one, it is stiff.
  std::string Xml(const Skeleton* skeleton = nullptr) const;

 private:
  struct Shape {
    std::string measures;  // name and attributes of the shape's XML element
    std::string bone;
    Vector3 at, angles, scale = Vector3::One();
    float mark = 0;
    int color = 0, above = 0;
  };
  Clay& Put(std::string measures, const Vector3& at, int color);

  std::vector<Shape> shapes_;
};

// Returns a cone from one point to another.
Clay Stick(const Vector3& from, const Vector3& to, float radius, float radiusAtEnd, int color, int sides = 6);

// Returns the number as files have it: short, and without a minus before 0.
std::string Short(float number);
std::string Short(const Vector3& vector);

}  // namespace standins
