#pragma once

#include "engine/math/Vector.h"

#include <string>
#include <string_view>
#include <vector>

namespace standins {

using engine::Vector3;

// A thing kneaded from simple shapes. It stands on the ground around 0/0; its front looks along z, and a cell of the
// town is 1 wide. A shape's place is the middle of its lower side. What is said about the latest shape follows it:
//
//   clay.Ball({1, 0.8f, 1}, {0, 0.2f, 0}, kPumpkin).Cylinder(0.06f, 0.2f, {0, 1, 0}, kStem).Turned({0, 0, 15});
//
// Colours are 0xRRGGBB.
class Clay {
 public:
  Clay& Box(const Vector3& size, const Vector3& at, int color, float bevel = 0.04f);
  Clay& Ball(const Vector3& size, const Vector3& at, int color, int detail = 2);
  Clay& Cylinder(float radius, float height, const Vector3& at, int color, int sides = 12);
  Clay& Cone(float radius, float radiusAbove, float height, const Vector3& at, int color, int sides = 12);
  // With its ridge along z.
  Clay& Roof(const Vector3& size, const Vector3& at, int color);
  Clay& Disc(float radius, const Vector3& at, int color) { return Cylinder(radius, 0.04f, at, color, 20); }

  // About its place: pitch, yaw and roll in degrees.
  Clay& Turned(const Vector3& angles);
  // Its colour at the upper end.
  Clay& Above(int color);
  // How much it shines at night, or sways in the wind.
  Clay& Marked(float mark);

  // A whole other thing, which is turned about the vertical.
  Clay& Add(const Clay& other, const Vector3& at = {}, float scale = 1, float yaw = 0);

  bool IsEmpty() const { return shapes_.empty(); }
  // As a .mesh file.
  std::string Xml() const;

 private:
  struct Shape {
    std::string measures;  // the element with its own attributes
    Vector3 at, angles;
    float scale = 1, mark = 0;
    int color = 0, above = 0;
  };
  Clay& Put(std::string measures, const Vector3& at, int color);

  std::vector<Shape> shapes_;
};

// One colour on the way to another.
int Mix(int from, int to, float part);

}  // namespace standins
