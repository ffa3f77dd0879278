/*
 * Builds mesh data out of simple shapes, as described by an XML file or by calls. A shape adds
 * corners and triangles in its own space; then Paint colours them, gives them marks and moves them
 * to `place`. Corner extends positions, normals and uvs, while colours and marks come from Paint
 * or Add, so each new corner must pass through exactly one of these two or the lists no longer
 * match. Read sets place, colours, mark, piece and bone anew for each element before it adds the
 * shape. Bones have to come before all corners, and Take hands over the data and leaves the
 * builder empty.
 */
#include "engine/render/shapes/MeshBuilder.h"

#include "engine/render/shapes/Vertex.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TemplateReader.h"
#include "engine/scene/TemplateValue.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <map>

namespace engine {
namespace {

constexpr int kMostDetail = 5, kMostSides = 256, kMostCorners = 64, kMostSheetCorners = 1 << 16;

MeshData ReadSheet(const TemplateValue& columnsText, const TemplateValue& corners, const TemplateValue& colors) {
  auto columns = static_cast<int>(columnsText.Integer(2, kMostSheetCorners));
  // A face needs two rows of corners with three numbers each, so a sheet of 4 columns has at least
  // 24 numbers.
  std::vector<float> at = corners.Numbers(6 * columns, 3 * kMostSheetCorners);
  if (at.size() % (3 * columns) != 0) corners.Fail("has three numbers for each corner, and whole rows");
  MeshData sheet;
  for (std::size_t i = 0; i < at.size(); i += 3) {
    sheet.positions.emplace_back(at[i], at[i + 1], at[i + 2]);
    // The texture is laid on from above, by x and z; the height has no influence.
    sheet.uvs.emplace_back(at[i], at[i + 2]);
  }
  for (const TemplateValue& color : colors.Items()) sheet.colors.push_back(color.Color());
  if (sheet.colors.size() != sheet.positions.size()) colors.Fail("has one colour for each corner");
  std::vector<int>& triangles = sheet.triangles.emplace_back();
  for (int i = 0; i + columns < static_cast<int>(sheet.positions.size()); i++) {
    int next = i + columns;
    // The last corner of a row begins no square, otherwise a face would run across to the next
    // row. With 3 columns, corner 0 gives the triangles 0, 3, 4 and 0, 4, 1, and corner 2 gives
    // none.
    if ((i + 1) % columns != 0) triangles.insert(triangles.end(), {i, next, next + 1, i, next + 1, i + 1});
  }
  return Mesh(std::move(sheet)).Data();  // adds the normals
}

}  // namespace

int MeshBuilder::Corner(const Vector3& position, const Vector3& normal, Vector2 uv) {
  data_.positions.push_back(position);
  data_.normals.push_back(normal);
  data_.uvs.push_back(uv);
  // The corner hangs wholly on the current bone, as the first part is 1 by default. Without bones
  // the list stays empty, which a mesh allows; a list for some of the corners would be refused.
  if (!data_.bindPoses.empty()) data_.weights.push_back({.bones = {bone}});
  return static_cast<int>(data_.positions.size()) - 1;
}

void MeshBuilder::Triangle(int a, int b, int c) {
  // Pieces that were skipped get empty lists, so that the number of a list still equals the number
  // of its piece.
  if (data_.triangles.size() <= static_cast<std::size_t>(piece)) data_.triangles.resize(piece + 1);
  data_.triangles[piece].insert(data_.triangles[piece].end(), {a, b, c});
}

// Finishes all corners from `first` on. Heights are measured in the shape's own space, before
// `place` turns or moves it, so `colorAbove` belongs to the top of the shape itself. Between
// heights 0 and 2, a corner at 0.5 gets a quarter of `colorAbove`; a flat shape gets `color`
// alone.
void MeshBuilder::Paint(std::size_t first) {
  float low = 0, high = 0;
  for (std::size_t i = first; i < data_.positions.size(); i++) {
    low = i == first ? data_.positions[i].y : std::min(low, data_.positions[i].y);
    high = i == first ? data_.positions[i].y : std::max(high, data_.positions[i].y);
  }
  NormalTurn turn(place);
  for (std::size_t i = first; i < data_.positions.size(); i++) {
    Vector3& position = data_.positions[i];
    data_.colors.push_back(Lerp(color, colorAbove, high > low ? (position.y - low) / (high - low) : 0));
    data_.marks.push_back(mark);
    position = place.Point(position);
    data_.normals[i] = turn(data_.normals[i]);
  }
}

// Here `place` is where the bone rests in the mesh; its inverse leads from the mesh's space to the
// bone's.
void MeshBuilder::Bone() { data_.bindPoses.push_back(place.Inverse()); }

void MeshBuilder::Face(const std::vector<Vector3>& corners, const std::vector<Vector2>& uvs,
                       const std::vector<Vector3>& normals) {
  std::size_t first = data_.positions.size();
  // The first three corners decide the normal, so they must exist and not lie on one line. The
  // triangles form a fan around the first corner: four corners give 0, 1, 2 and 0, 2, 3, which
  // suits convex outlines.
  Vector3 normal = Cross(corners[1] - corners[0], corners[2] - corners[0]).Normalized();
  for (std::size_t i = 0; i < corners.size(); i++) {
    int corner = Corner(corners[i], i < normals.size() ? normals[i] : normal, i < uvs.size() ? uvs[i] : Vector2());
    if (i >= 2) Triangle(static_cast<int>(first), corner - 1, corner);
  }
  Paint(first);
}

void MeshBuilder::Box(const Vector3& size, float bevel) {
  std::size_t first = data_.positions.size();
  Vector3 half = size * 0.5f;
  // A bevel can take up half of the shortest side at most, or the inner points would pass each
  // other: a box of 1 by 0.2 by 1 reduces a bevel of 0.3 to 0.1.
  bevel = std::min({bevel, half.x, half.y, half.z});
  // Each of the eight corners has a point on each of its three faces, moved inwards by the bevel.
  auto point = [&](Vector3 side, int axis) {
    // For a box of size 2 with a bevel of 0.25, corner 1, 1, 1 on the x face is at 1, 0.75, 0.75.
    // Half the height is then added, so that the box stands on the ground: 1, 1.75, 0.75.
    Vector3 inner = half - Vector3::One() * bevel;
    Vector3 at{inner.x * side.x, inner.y * side.y, inner.z * side.z};
    if (axis == 0) at.x = half.x * side.x;
    if (axis == 1) at.y = half.y * side.y;
    if (axis == 2) at.z = half.z * side.z;
    return at + Vector3(0, half.y, 0);
  };
  auto add = [&](std::initializer_list<Vector3> corners) {
    // Takes three or four corners; with three, the last place of the array stays unused.
    std::array<Vector3, 4> at{};
    std::copy(corners.begin(), corners.end(), at.begin());
    Vector3 middle;
    for (auto& corner : corners) middle += corner / static_cast<float>(corners.size());
    Vector3 normal = Cross(at[1] - at[0], at[2] - at[0]).Normalized();
    // Turns the face outwards, whatever the order of its corners.
    bool isTurned = Dot(normal, middle - Vector3(0, half.y, 0)) < 0;
    if (isTurned) normal = -normal;
    constexpr Vector2 uvs[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    int start = static_cast<int>(data_.positions.size());
    for (std::size_t i = 0; i < corners.size(); i++) Corner(at[i], normal, uvs[i]);
    for (int i = 2; i < static_cast<int>(corners.size()); i++) {
      isTurned ? Triangle(start, start + i, start + i - 1) : Triangle(start, start + i - 1, start + i);
    }
  };
  // Puts x on the axis `which`, y on the next one and z on the one after that, so the same code
  // serves all three directions: for axis 1, the values s, t, u become the vector u, s, t.
  auto axis = [](int which, float x, float y, float z) {
    return which == 0 ? Vector3(x, y, z) : which == 1 ? Vector3(z, x, y) : Vector3(y, z, x);
  };
  // Without a bevel this makes 6 faces. With one, 12 strips along the edges and 8 triangles at the
  // corners are added.
  for (int a = 0; a < 3; a++) {
    for (float s : {-1.0f, 1.0f}) {
      add({point(axis(a, s, -1, -1), a), point(axis(a, s, 1, -1), a), point(axis(a, s, 1, 1), a),
           point(axis(a, s, -1, 1), a)});
      if (bevel <= 0) continue;
      for (float t : {-1.0f, 1.0f}) {  // the edge between this face and the next one
        int b = (a + 1) % 3;
        add({point(axis(a, s, t, -1), a), point(axis(a, s, t, 1), a), point(axis(a, s, t, 1), b),
             point(axis(a, s, t, -1), b)});
        // Each corner of the box touches a face of every axis, so its triangle is added for the
        // first axis alone and not three times.
        if (a == 0) {
          for (float u : {-1.0f, 1.0f}) add({point({s, t, u}, 0), point({s, t, u}, 1), point({s, t, u}, 2)});
        }
      }
    }
  }
  Paint(first);
}

void MeshBuilder::Cylinder(float radius, float radiusAbove, float height, int sides) {
  sides = std::clamp(sides, 3, kMostSides);
  std::size_t first = data_.positions.size();
  // Tilts the normals of a cone so that they stand at right angles to its side: from radius 1 to 0
  // over a height of 2, the slope is 0.5, and the direction 1 outwards and 0.5 upwards is square
  // to the side, which goes 1 inwards and 2 upwards.
  float slope = height > 0 ? (radius - radiusAbove) / height : 0;
  auto around = [&](int side) {
    float angle = 2 * kPi * static_cast<float>(side) / static_cast<float>(sides);
    return Vector3(std::sin(angle), 0, std::cos(angle));
  };
  bool isRound = sides > 6;  // with fewer sides, the edges are meant to be visible
  for (int i = 0; i < sides; i++) {
    Vector3 left = around(i), right = around(i + 1);
    Vector3 flat = (left + right).Normalized();
    auto normal = [&](const Vector3& out) { return ((isRound ? out : flat) + Vector3(0, slope, 0)).Normalized(); };
    float u = static_cast<float>(i) / static_cast<float>(sides),
          v = static_cast<float>(i + 1) / static_cast<float>(sides);
    // Neighbouring sides do not share corners: with few sides their normals differ, and at the
    // seam the texture ends at u = 1 where the first side begins at 0.
    int a = Corner(left * radius, normal(left), {u, 0});
    int b = Corner(left * radiusAbove + Vector3(0, height, 0), normal(left), {u, 1});
    int c = Corner(right * radiusAbove + Vector3(0, height, 0), normal(right), {v, 1});
    int d = Corner(right * radius, normal(right), {v, 0});
    // At a pointed end two of the four corners coincide, so one of the triangles has no area and
    // is left out.
    if (radiusAbove > 0) Triangle(a, c, b);
    if (radius > 0) Triangle(a, d, c);
  }
  // The lids have corners of their own, because their normals point straight up or down. A pointed
  // end gets no lid.
  for (bool isTop : {false, true}) {
    float r = isTop ? radiusAbove : radius;
    if (r <= 0) continue;
    Vector3 normal(0, isTop ? 1.0f : -1.0f, 0), middle(0, isTop ? height : 0, 0);
    int center = Corner(middle, normal, {0.5f, 0.5f});
    for (int i = 0; i < sides; i++) {
      auto rim = [&](int side) {
        Vector3 out = around(side);
        return Corner(out * r + middle, normal, {0.5f + out.x / 2, 0.5f + out.z / 2});
      };
      int a = rim(i), b = rim(i + 1);
      // The bottom is seen from below, where the same order of corners would run the other way
      // round.
      isTop ? Triangle(center, a, b) : Triangle(center, b, a);
    }
  }
  Paint(first);
}

void MeshBuilder::Ball(const Vector3& size, int detail) {
  // An icosahedron whose faces are divided, and whose corners are pushed out to the ball.
  float t = (1 + std::sqrt(5.0f)) / 2;
  std::vector<Vector3> points = {{-1, t, 0},  {1, t, 0},  {-1, -t, 0}, {1, -t, 0}, {0, -1, t},  {0, 1, t},
                                 {0, -1, -t}, {0, 1, -t}, {t, 0, -1},  {t, 0, 1},  {-t, 0, -1}, {-t, 0, 1}};
  std::vector<std::array<int, 3>> faces = {{0, 11, 5}, {0, 5, 1},  {0, 1, 7},   {0, 7, 10}, {0, 10, 11},
                                           {1, 5, 9},  {5, 11, 4}, {11, 10, 2}, {10, 7, 6}, {7, 1, 8},
                                           {3, 9, 4},  {3, 4, 2},  {3, 2, 6},   {3, 6, 8},  {3, 8, 9},
                                           {4, 9, 5},  {2, 4, 11}, {6, 2, 10},  {8, 6, 7},  {9, 8, 1}};
  // Each round cuts every face into four: detail 1 keeps the 20 faces, 2 gives 80, and the
  // highest, 5, gives 5120.
  for (int level = 1; level < std::min(detail, kMostDetail); level++) {
    std::map<std::pair<int, int>, int> middles;
    auto middle = [&](int a, int b) {
      // The smaller index comes first in the key, so two faces that share an edge find the same
      // middle, whichever way they run along it. A second point there would break up the shared
      // corners.
      auto [found, isNew] = middles.try_emplace(std::minmax(a, b), static_cast<int>(points.size()));
      // Both ends are brought to length 1 first, because the first twelve points are longer than
      // the later ones and would pull the middle towards them.
      if (isNew) points.push_back((points[a].Normalized() + points[b].Normalized()) * 0.5f);
      return found->second;
    };
    std::vector<std::array<int, 3>> finer;
    for (auto [a, b, c] : faces) {
      int ab = middle(a, b), bc = middle(b, c), ca = middle(c, a);
      finer.insert(finer.end(), {{a, ab, ca}, {b, bc, ab}, {c, ca, bc}, {ab, bc, ca}});
    }
    faces = std::move(finer);
  }
  std::size_t first = data_.positions.size();
  for (const Vector3& point : points) {
    Vector3 out = point.Normalized();
    Vector3 half = size * 0.5f;
    // Dividing by the half axes keeps the normals upright on a flattened ball. For size 2, 1, 2
    // and the direction 0.6, 0.8, 0, the normal leans towards 0.6, 1.6, 0. The lower limit
    // prevents a division by 0 when a side is 0.
    Vector3 normal(out.x / std::max(half.x, 1e-6f), out.y / std::max(half.y, 1e-6f), out.z / std::max(half.z, 1e-6f));
    // The ball rests on the ground, so its middle is at half its height. Rounding may carry
    // `out.y` slightly past 1, where the arcsine has no value, hence the clamp.
    Corner(Vector3(out.x * half.x, out.y * half.y + half.y, out.z * half.z), normal.Normalized(),
           {0.5f + std::atan2(out.x, out.z) / (2 * kPi), 0.5f + std::asin(Clamp(out.y, -1, 1)) / kPi});
  }
  int start = static_cast<int>(first);
  for (auto [a, b, c] : faces) {
    // Turns each face outwards, with its corners clockwise.
    bool isTurned = Dot(Cross(points[b] - points[a], points[c] - points[a]), points[a]) < 0;
    isTurned ? Triangle(start + a, start + c, start + b) : Triangle(start + a, start + b, start + c);
  }
  Paint(first);
}

// The ridge runs along z above the middle. Each side is a separate face with its own normal, so
// the edges stay sharp; the underside is closed, but without texture coordinates.
void MeshBuilder::Roof(const Vector3& size) {
  float x = size.x / 2, y = size.y, z = size.z / 2;
  Vector3 front(0, y, -z), back(0, y, z);
  Face({{-x, 0, -z}, {-x, 0, z}, back, front}, {{0, 0}, {1, 0}, {1, 1}, {0, 1}});
  Face({{x, 0, z}, {x, 0, -z}, front, back}, {{0, 0}, {1, 0}, {1, 1}, {0, 1}});
  Face({{-x, 0, -z}, front, {x, 0, -z}}, {{0, 0}, {0.5f, 1}, {1, 0}});
  Face({{x, 0, z}, back, {-x, 0, z}}, {{0, 0}, {0.5f, 1}, {1, 0}});
  Face({{-x, 0, z}, {-x, 0, -z}, {x, 0, -z}, {x, 0, z}});
}

// Lies flat and faces up, so the second number of the size is its depth along z.
void MeshBuilder::Plane(Vector2 size) {
  float x = size.x / 2, z = size.y / 2;
  Face({{-x, 0, -z}, {-x, 0, z}, {x, 0, z}, {x, 0, -z}}, {{0, 0}, {0, 1}, {1, 1}, {1, 0}});
}

// Stands upright around the origin and faces towards -z, with half of it below the ground plane.
void MeshBuilder::Picture(Vector2 size) {
  float x = size.x / 2, y = size.y / 2;
  Face({{-x, -y, 0}, {-x, y, 0}, {x, y, 0}, {x, -y, 0}}, {{0, 0}, {0, 1}, {1, 1}, {1, 0}});
}

// Places and colours the corners itself instead of calling Paint, since the other mesh has its own
// colours, which are multiplied by `color`; `colorAbove` has no effect. Own marks of the other
// mesh win over `mark`. Its lists go to successive pieces: with `piece` 2, three lists go to 2, 3
// and 4, and afterwards `piece` is 2 again.
void MeshBuilder::Add(const MeshData& other) {
  int first = static_cast<int>(data_.positions.size());
  NormalTurn turn(place);
  for (std::size_t i = 0; i < other.positions.size(); i++) {
    Vector3 normal = other.normals.empty() ? Vector3::Up() : other.normals[i];
    Corner(place.Point(other.positions[i]), turn(normal), other.uvs.empty() ? Vector2() : other.uvs[i]);
    data_.colors.push_back((other.colors.empty() ? Color() : other.colors[i]) * color);
    data_.marks.push_back(other.marks.empty() ? mark : other.marks[i]);
  }
  int own = piece;
  for (auto& triangles : other.triangles) {
    for (std::size_t i = 0; i < triangles.size(); i += 3) {
      Triangle(first + triangles[i], first + triangles[i + 1], first + triangles[i + 2]);
    }
    piece++;
  }
  piece = own;
}

MeshData MeshBuilder::Take() { return std::exchange(data_, {}); }

MeshData MeshBuilder::Read(std::string_view xml, const std::string& fileName) {
  TemplateReader reader(xml, fileName);
  pugi::xml_node root = reader.Root();
  if (std::string_view(root.name()) != "mesh") reader.Fail(root, "A mesh begins with <mesh>");
  MeshBuilder builder;
  for (const pugi::xml_node& child : root.children()) {
    auto written = [&](const char* name) {
      return TemplateValue(reader, child.internal_object(), nullptr, child.attribute(name).value());
    };
    auto number = [&](const char* name, float otherwise) {
      return child.attribute(name) ? static_cast<float>(written(name).Number()) : otherwise;
    };
    auto vector = [&](const char* name, const Vector3& otherwise) {
      if (!child.attribute(name)) return otherwise;
      auto numbers = written(name).Numbers(1, 3);
      // One number counts for all three axes, so "2" means 2, 2, 2. If two are given, the third
      // becomes 0, which is enough for a plane or a picture.
      if (numbers.size() == 1) numbers = {numbers[0], numbers[0], numbers[0]};
      numbers.resize(3);
      return Vector3(numbers[0], numbers[1], numbers[2]);
    };
    builder.place = Matrix::FromParts(vector("position", {}), Quaternion::FromAngles(vector("rotation", {})),
                                      vector("scale", Vector3::One()));
    builder.color = child.attribute("color") ? written("color").Color() : Color();
    builder.colorAbove = child.attribute("colorAbove") ? written("colorAbove").Color() : builder.color;
    builder.mark = number("mark", 0);
    builder.piece = child.attribute("piece") ? static_cast<int>(written("piece").Integer(0, 31)) : 0;
    // A shape can name just the bones that were read before it: after three bones, 0 to 2.
    int lastBone = static_cast<int>(builder.data_.bindPoses.size()) - 1;
    builder.bone = child.attribute("bone") ? static_cast<int>(written("bone").Integer(0, lastBone)) : 0;
    Vector3 size = vector("size", Vector3::One());
    std::string_view kind = child.name();
    if (kind == "bone") {
      // Corner adds weights once there is a bone, so shapes read earlier would have none and the
      // list would be too short.
      if (!builder.data_.positions.empty()) reader.Fail(child, "Bones come before the shapes");
      builder.Bone();
    } else if (kind == "face") {
      auto at = written("corners").Numbers(9, 3 * kMostCorners);
      auto uv = child.attribute("uvs") ? written("uvs").Numbers(6, 2 * kMostCorners) : std::vector<float>();
      if (at.size() % 3 != 0) written("corners").Fail("has three numbers for each corner");
      std::vector<Vector3> corners;
      std::vector<Vector2> uvs;
      for (std::size_t i = 0; i < at.size(); i += 3) corners.emplace_back(at[i], at[i + 1], at[i + 2]);
      // Corners without uvs or normals of their own are completed by Face, with 0 and with the
      // normal of the face.
      for (std::size_t i = 0; i + 1 < uv.size(); i += 2) uvs.emplace_back(uv[i], uv[i + 1]);
      auto out = child.attribute("normals") ? written("normals").Numbers(9, 3 * kMostCorners) : std::vector<float>();
      std::vector<Vector3> normals;
      for (std::size_t i = 0; i + 2 < out.size(); i += 3) normals.emplace_back(out[i], out[i + 1], out[i + 2]);
      builder.Face(corners, uvs, normals);
    } else if (kind == "sheet") {
      builder.Add(ReadSheet(written("columns"), written("corners"), written("colors")));
    } else if (kind == "box") {
      builder.Box(size, number("bevel", 0));
    } else if (kind == "cylinder") {
      float radius = number("radius", 0.5f);
      // Without `radiusAbove` the sides are straight; with 0 the shape is a cone.
      builder.Cylinder(radius, number("radiusAbove", radius), number("height", 1), child.attribute("sides").as_int(12));
    } else if (kind == "ball") {
      builder.Ball(size, child.attribute("detail").as_int(2));
    } else if (kind == "roof") {
      builder.Roof(size);
    } else if (kind == "plane") {
      builder.Plane({size.x, size.y});
    } else if (kind == "picture") {
      builder.Picture({size.x, size.y});
    } else if (kind == "mesh") {
      auto other = std::static_pointer_cast<Mesh>(Resources::LoadReferred(typeid(Mesh), written("name").Text()));
      if (!other) written("name").Fail("names no mesh that there is");
      // Copies the data, so later changes of the other mesh do not reach this one.
      builder.Add(other->Data());
    } else {
      reader.Fail(child, fmt::format("There is no shape '{}'", kind));
    }
  }
  return builder.Take();
}

}  // namespace engine
