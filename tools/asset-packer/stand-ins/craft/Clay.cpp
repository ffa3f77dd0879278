/*
 * Collects simple shapes as ready pieces of XML and writes them out as a mesh. The shape methods
 * end in Put(), which appends a Shape; Turned(), Above(), Curved(), Marked() and Stretched() then
 * change the last entry, so a shape must come before them. Add() and AddTurned() copy another
 * model's shapes along with their bones and marks. Xml() turns the list into text and numbers the
 * bones by the order of Bones().
 */
#include "tools/asset-packer/stand-ins/craft/Clay.h"

#include "engine/math/Quaternion.h"
#include "tools/asset-packer/stand-ins/craft/Skeleton.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace standins {

std::string Short(float number) { return fmt::format("{:g}", std::round(number * 10000) / 10000 + 0.0f); }
std::string Short(const Vector3& v) { return Short(v.x) + " " + Short(v.y) + " " + Short(v.z); }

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
Clay& Clay::Plane(Vector2 size, const Vector3& at, int color) {
  return Put(fmt::format(R"(plane size="{} {}")", Short(size.x), Short(size.y)), at, color);
}
Clay& Clay::Picture(Vector2 size, const Vector3& at, int color) {
  Vector3 right(-size.x / 2, 0, 0), up(0, size.y / 2, 0);
  // The picture looks along z, so its right side lies at negative x. The corners go clockwise from
  // the lower left, in step with the uvs.
  Face({-right - up, -right + up, right + up, right - up}, color, {{0, 0}, {0, 1}, {1, 1}, {1, 0}});
  shapes_.back().at = at;
  return *this;
}
Clay& Clay::Face(const std::vector<Vector3>& corners, int color, const std::vector<Vector2>& uvs) {
  std::string measures = R"(face corners=")";
  for (const Vector3& corner : corners) measures += Short(corner) + " ";
  // Each corner leaves a blank behind it, and the last blank becomes the closing quote, so the
  // list needs at least one corner.
  measures.back() = '"';
  if (!uvs.empty()) {
    measures += R"( uvs=")";
    for (Vector2 uv : uvs) measures += Short(uv.x) + " " + Short(uv.y) + " ";
    measures.back() = '"';
  }
  return Put(std::move(measures), {}, color);
}
Clay& Clay::Sheet(int columns, const std::vector<Corner>& corners) {
  std::string places, colors;
  for (const Corner& corner : corners) {
    places += (places.empty() ? "" : " ") + Short(corner.at);
    // Alpha runs from 0 to 1 and becomes the last two hex digits: 0.5 gives 127.5, which is
    // rounded to 128 and written as 80.
    colors += fmt::format("{}#{:06X}{:02X}", colors.empty() ? "" : ",", corner.color, std::lround(corner.alpha * 255));
  }
  return Put(fmt::format(R"(sheet columns="{}" corners="{}" colors="{}")", columns, places, colors), {}, 0xFFFFFF);
}

Clay& Clay::Turned(const Vector3& angles) {
  shapes_.back().angles = angles;
  return *this;
}
Clay& Clay::Above(int color) {
  shapes_.back().above = color;
  return *this;
}
Clay& Clay::Curved(const std::vector<Vector3>& normals) {
  std::string& measures = shapes_.back().measures;
  measures += R"( normals=")";
  for (const Vector3& normal : normals) measures += Short(normal) + " ";
  measures.back() = '"';
  return *this;
}
Clay& Clay::Marked(float mark) {
  shapes_.back().mark = mark;
  return *this;
}
Clay& Clay::Stretched(const Vector3& factors) {
  shapes_.back().scale = factors;
  return *this;
}

Clay& Clay::Follow(std::string_view bone) {
  for (Shape& shape : shapes_) {
    // Shapes that already follow a bone keep it, so a body can be built bone by bone: some shapes,
    // Follow(), more shapes, Follow().
    if (shape.bone.empty()) shape.bone = bone;
  }
  return *this;
}

Clay& Clay::AllMarked(float mark) {
  for (Shape& shape : shapes_) shape.mark = mark;
  return *this;
}

Clay& Clay::Add(const Clay& other, const Vector3& at, float scale, float yaw) {
  return AddTurned(other, at, {0, yaw, 0}, scale);
}

Clay& Clay::AddTurned(const Clay& other, const Vector3& at, const Vector3& angles, float scale) {
  using engine::Quaternion;
  Quaternion turn = Quaternion::FromAngles(angles);
  bool staysUpright = angles.x == 0 && angles.z == 0;
  for (Shape shape : other.shapes_) {
    // The place is scaled, then turned, then moved: with a scale of 2, a yaw of 180 and `at` 0 1
    // 0, a shape at 1 0 0 lands at -2 1 0.
    shape.at = at + turn * (shape.at * scale);
    // A yaw alone can be added to the angles, as in 15 + 90 = 105. With pitch or roll, the turns
    // must be multiplied as quaternions and converted back.
    shape.angles = staysUpright ? shape.angles + angles : (turn * Quaternion::FromAngles(shape.angles)).Angles();
    shape.scale = shape.scale * scale;
    shapes_.push_back(std::move(shape));
  }
  return *this;
}

std::vector<std::string> Clay::Bones() const {
  std::vector<std::string> bones;
  for (const Shape& shape : shapes_) {
    // Keeps the order of first use. The list is searched for each shape, which is fine for the few
    // bones of a model.
    if (std::ranges::find(bones, shape.bone) == bones.end()) bones.push_back(shape.bone);
  }
  return bones;
}

std::string Clay::Xml(const Skeleton* skeleton) const {
  std::string xml = "<mesh>\n";
  std::vector<std::string> bones = skeleton ? Bones() : std::vector<std::string>();
  for (const std::string& bone : bones)
    xml += fmt::format("  <bone position=\"{}\"/>\n", Short(skeleton->PlaceOf(bone)));
  for (const Shape& shape : shapes_) {
    xml += fmt::format(R"(  <{} position="{}" color="#{:06X}")", shape.measures, Short(shape.at), shape.color);
    if (shape.above != shape.color) xml += fmt::format(R"( colorAbove="#{:06X}")", shape.above);
    if (shape.angles != Vector3()) xml += fmt::format(R"( rotation="{}")", Short(shape.angles));
    if (shape.scale != Vector3::One()) xml += fmt::format(R"( scale="{}")", Short(shape.scale));
    if (shape.mark != 0) xml += fmt::format(R"( mark="{}")", Short(shape.mark));
    // The index counts the bone elements written above, so both must come from the same list.
    if (skeleton) xml += fmt::format(R"( bone="{}")", std::ranges::find(bones, shape.bone) - bones.begin());
    xml += "/>\n";
  }
  return xml + "</mesh>\n";
}

Clay Stick(const Vector3& from, const Vector3& to, float radius, float radiusAtEnd, int color, int sides) {
  Vector3 way = to - from;
  // The pitch tilts the upright cone away from the vertical, and the yaw swings it towards the end
  // point. From 0 0 0 to 1 1 0, this gives a pitch of 45 and a yaw of 90 degrees.
  Vector3 angles(std::atan2(std::hypot(way.x, way.z), way.y), std::atan2(way.x, way.z), 0);
  return Clay().Cone(radius, radiusAtEnd, way.Length(), from, color, sides).Turned(angles * engine::kDegrees);
}

}  // namespace standins
