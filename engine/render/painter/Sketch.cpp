/*
 * Marks the cells of a small grid that triangles cover, keeping no depth. Add takes each triangle
 * to clip space, cuts it at the nearest and farthest planes and hands the rest to Fill as a fan.
 * Marks stay from call to call, so Filled gives the share covered by everything added so far.
 */
#include "engine/render/painter/Sketch.h"

#include "engine/render/shapes/Vertex.h"

#include <algorithm>
#include <cmath>

namespace engine {

void Sketch::Add(const Surface& surface, std::size_t first, std::size_t end, float floor, bool isClosed) {
  auto cornerOf = [&](const Vector3& p) {
    Vector3 at = toClip_.Point(p);
    auto& m = toClip_.m;
    return Corner{at.x, at.y, m[0][3] * p.x + m[1][3] * p.y + m[2][3] * p.z + m[3][3], at.z};
  };
  // What is left of a shape on the inner side of the nearest or the farthest plane.
  std::vector<Corner> shape, cut;
  auto cutOff = [&](float side) {
    auto inside = [side](const Corner& c) { return c.w + side * c.depth; };
    cut.clear();
    for (std::size_t i = 0; i < shape.size(); i++) {
      const Corner &a = shape[i], &b = shape[(i + 1) % shape.size()];
      float from = inside(a), to = inside(b);
      if (from >= 0) cut.push_back(a);
      if ((from >= 0) == (to >= 0)) continue;
      // Only one of the two is negative here, so the divisor is not 0. With from 1 and to -3, t is
      // 0.25, a quarter of the way to b.
      float t = from / (from - to);
      cut.push_back({Lerp(a.x, b.x, t), Lerp(a.y, b.y, t), Lerp(a.w, b.w, t), Lerp(a.depth, b.depth, t)});
    }
    std::swap(shape, cut);
  };
  for (std::size_t i = first; i + 2 < end; i += 3) {
    const Vector3* corners[3];
    for (int c = 0; c < 3; c++) corners[c] = &surface.vertices[surface.indices[i + c]].position;
    if (std::ranges::all_of(corners, [floor](const Vector3* p) { return p->y < floor; })) continue;
    shape.clear();
    for (const Vector3* p : corners) shape.push_back(cornerOf(*p));
    cutOff(1);
    cutOff(-1);
    // Divides by w only after both cuts, which leave no corner behind the eye. The lower limit
    // keeps a w of 0 from dividing by zero.
    auto onPicture = [](const Corner& c) { return Vector2{c.x, c.y} / std::max(c.w, 1e-4f); };
    for (std::size_t c = 2; c < shape.size(); c++) {
      Fill(onPicture(shape[0]), onPicture(shape[c - 1]), onPicture(shape[c]), isClosed);
    }
  }
}

void Sketch::Fill(Vector2 a, Vector2 b, Vector2 c, bool isClosed) {
  auto side = [](Vector2 from, Vector2 to, Vector2 p) {
    return (to.x - from.x) * (p.y - from.y) - (to.y - from.y) * (p.x - from.x);
  };
  // The corners of what faces the eye go round clockwise.
  float area = side(a, b, c);
  // A positive area means counterclockwise, so the back is seen. Closed shapes drop it; others
  // swap two corners, so that the tests below work for both.
  if (area == 0 || (area > 0 && isClosed)) return;
  if (area > 0) std::swap(b, c);
  auto cell = [](float place, int count) {
    // Limits the value before the cast, as a far-off place might not fit an int. A place of 1
    // gives count itself, which the loops leave out.
    return static_cast<int>(std::clamp((place + 1) / 2 * static_cast<float>(count), 0.0f, static_cast<float>(count)));
  };
  auto [left, right] = std::minmax({a.x, b.x, c.x});
  auto [bottom, top] = std::minmax({a.y, b.y, c.y});
  for (int row = cell(bottom, kRows); row < std::min(cell(top, kRows) + 1, kRows); row++) {
    for (int column = cell(left, kColumns); column < std::min(cell(right, kColumns) + 1, kColumns); column++) {
      Vector2 middle{(static_cast<float>(column) + 0.5f) * 2 / kColumns - 1,
                     (static_cast<float>(row) + 0.5f) * 2 / kRows - 1};
      if (side(a, b, middle) <= 0 && side(b, c, middle) <= 0 && side(c, a, middle) <= 0)
        filled_[row * kColumns + column] = true;
    }
  }
}

float Sketch::Filled() const {
  return static_cast<float>(std::ranges::count(filled_, true)) / static_cast<float>(filled_.size());
}

}  // namespace engine
