/*
 * Keeps a growing list of shapes and writes it out as the XML text of a mesh. The methods for
 * shapes turn their sizes into text at once, and Put appends the result with its place and colour.
 * Turned, Above and Marked then change the last entry, so a shape has to come before them. Add
 * copies the list of another Clay into this one, and Xml writes the entries in the order in which
 * they were added.
 */
#include "tools/asset-packer/stand-ins/Clay.h"

#include <fmt/format.h>

#include <cmath>

namespace standins {
namespace {

// Short, and without a minus before 0.
std::string Short(float number) { return fmt::format("{:g}", std::round(number * 1000) / 1000 + 0.0f); }
std::string Short(const Vector3& v) { return Short(v.x) + " " + Short(v.y) + " " + Short(v.z); }

}  // namespace

// Blends each channel by itself, so that none spills into the next; `part` must lie within 0 to 1.
// Half way from 0x000000 to 0xFF0000 is 0x7F0000, because the cast cuts 127.5 down to 127.
int Mix(int from, int to, float part) {
  int mixed = 0;
  for (int shift : {0, 8, 16}) {
    auto a = static_cast<float>(from >> shift & 0xFF), b = static_cast<float>(to >> shift & 0xFF);
    mixed |= static_cast<int>(a + (b - a) * part) << shift;
  }
  return mixed;
}

Clay& Clay::Put(std::string measures, const Vector3& at, int color) {
  shapes_.push_back({.measures = std::move(measures), .at = at, .color = color, .above = color});
  return *this;
}

Clay& Clay::Box(const Vector3& size, const Vector3& at, int color, float bevel) {
  return Put(fmt::format(R"(box size="{}" bevel="{}")", Short(size), Short(bevel)), at, color);
}
Clay& Clay::Ball(const Vector3& size, const Vector3& at, int color, int detail) {
  return Put(fmt::format(R"(ball size="{}" detail="{}")", Short(size), detail), at, color);
}
Clay& Clay::Cylinder(float radius, float height, const Vector3& at, int color, int sides) {
  return Cone(radius, radius, height, at, color, sides);
}
Clay& Clay::Cone(float radius, float above, float height, const Vector3& at, int color, int sides) {
  return Put(fmt::format(R"(cylinder radius="{}" radiusAbove="{}" height="{}" sides="{}")", Short(radius), Short(above),
                         Short(height), sides),
             at, color);
}
Clay& Clay::Roof(const Vector3& size, const Vector3& at, int color) {
  return Put(fmt::format(R"(roof size="{}")", Short(size)), at, color);
}

// Replaces the angles instead of adding to them. After Add, this turns only the last shape copied,
// not the whole thing that was added.
Clay& Clay::Turned(const Vector3& angles) {
  shapes_.back().angles = angles;
  return *this;
}
Clay& Clay::Above(int color) {
  shapes_.back().above = color;
  return *this;
}
Clay& Clay::Marked(float mark) {
  shapes_.back().mark = mark;
  return *this;
}

// Scales a place first, then turns it about the vertical and moves it: with a yaw of 90, a shape
// at 0/0/1 goes to 1/0/0 before `at` is added. `other` must not be this same object, because
// push_back may move the list that the loop walks.
Clay& Clay::Add(const Clay& other, const Vector3& at, float scale, float yaw) {
  float sine = std::sin(yaw / engine::kDegrees), cosine = std::cos(yaw / engine::kDegrees);
  for (Shape shape : other.shapes_) {
    Vector3 from = shape.at * scale;
    shape.at = at + Vector3(from.x * cosine + from.z * sine, from.y, from.z * cosine - from.x * sine);
    shape.angles.y += yaw;
    // The measures are text by now, so the scale travels beside them and multiplies through nested
    // calls.
    shape.scale *= scale;
    shapes_.push_back(std::move(shape));
  }
  return *this;
}

std::string Clay::Xml() const {
  std::string xml = "<mesh>\n";
  for (const Shape& shape : shapes_) {
    xml += fmt::format(R"(  <{} position="{}" color="#{:06X}")", shape.measures, Short(shape.at), shape.color);
    if (shape.above != shape.color) xml += fmt::format(R"( colorAbove="#{:06X}")", shape.above);
    if (shape.angles != Vector3()) xml += fmt::format(R"( rotation="{}")", Short(shape.angles));
    if (shape.scale != 1) xml += fmt::format(R"( scale="{}")", Short(shape.scale));
    if (shape.mark != 0) xml += fmt::format(R"( mark="{}")", Short(shape.mark));
    xml += "/>\n";
  }
  return xml + "</mesh>\n";
}

}  // namespace standins
