/*
 * Estimates on the processor how much of a view solid things cover. Filled clears a small grid,
 * skips solids outside the view or below the floor, and has Find build the triangles of the others
 * once. Each triangle is moved to clip space, tested, cut at the near and far planes and handed to
 * Fill, which marks grid cells. The triangles stay with their solid, so further calls with other
 * matrices only repeat the projection and filling.
 */
#include "engine/render/camera/OcclusionBuffer.h"

#include "engine/render/camera/Frustum.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/RenderState.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/render/shapes/Vertex.h"

#include <algorithm>
#include <utility>

namespace engine {

// Whether the whole triangle lies beyond one of the six sides of the view.
bool OcclusionBuffer::IsAside(const Corner (&corners)[3]) {
  // All three corners must be beyond the same side. A triangle whose corners are beyond different
  // sides may still cross the view, so it is kept.
  auto all = [&](auto isOut) { return isOut(corners[0]) && isOut(corners[1]) && isOut(corners[2]); };
  return all([](const Corner& c) { return c.depth > c.w; }) || all([](const Corner& c) { return c.depth < -c.w; }) ||
         all([](const Corner& c) { return c.x > c.w; }) || all([](const Corner& c) { return c.x < -c.w; }) ||
         all([](const Corner& c) { return c.y > c.w; }) || all([](const Corner& c) { return c.y < -c.w; });
}

// Whether the triangle shows its back: the corners of a front run clockwise.
bool OcclusionBuffer::IsTurnedAway(const Corner (&corners)[3]) {
  auto& [a, b, c] = corners;
  // This determinant has the sign of the area on the picture but needs no division by w, so it
  // also works for corners behind the camera. With w = 1, the clockwise corners (0,0), (0,1),
  // (1,0) give -1, a front. Zero is a triangle seen edge-on.
  return a.x * (b.y * c.w - b.w * c.y) - a.y * (b.x * c.w - b.w * c.x) + a.w * (b.x * c.y - b.y * c.x) >= 0;
}

void OcclusionBuffer::Find(Solid& solid) const {
  // Marked before the work, so a solid that yields no triangles is not built again either.
  if (std::exchange(solid.isKnown, true)) return;
  Geometry geometry;
  solid.renderer->BuildGeometry(geometry, camera_);
  auto& materials = solid.renderer->sharedMaterials;
  solid.triangles.reserve(geometry.indices.size() / 3);
  std::uint32_t i = 0;
  for (std::size_t piece = 0; piece < std::min(geometry.pieces.size(), materials.size()); piece++) {
    // Each piece stores the index at which it ends. With the ends 6 and 12, the pieces cover 0 to
    // 5 and 6 to 11. The exchange must precede the `continue` below, or the next piece would start
    // too early.
    std::uint32_t first = std::exchange(i, geometry.pieces[piece]);
    if (!materials[piece]) continue;
    RenderState state = RenderState::Of(*materials[piece]);
    // Leaves out materials that cast no shadow, because most of them are transparent.
    if (!state.CastsShadow(Tint::Of(*materials[piece], state.blend))) continue;
    auto corner = [&](std::uint32_t index) { return geometry.vertices[geometry.indices[index]].position; };
    for (; first + 2 < i; first += 3) {
      solid.triangles.push_back({{corner(first), corner(first + 1), corner(first + 2)}, state.IsClosed()});
    }
  }
}

float OcclusionBuffer::Filled(const Matrix& toClip, float floor) {
  filled_.assign(kColumns * kRows, false);
  auto place = [&m = toClip.m](const Vector3& p) {
    auto row = [&](int i) { return m[0][i] * p.x + m[1][i] * p.y + m[2][i] * p.z + m[3][i]; };
    return Corner{row(0), row(1), row(3), row(2)};
  };
  // Cuts off the part of `shape` that lies beyond the nearest or the farthest plane of the view.
  std::vector<Corner> shape, cut;
  // A `side` of 1 keeps what has w + depth >= 0, the near plane; -1 keeps w - depth >= 0, the far
  // plane.
  auto cutOff = [&](float side) {
    auto inside = [side](const Corner& c) { return c.w + side * c.depth; };
    if (std::ranges::all_of(shape, [&](const Corner& c) { return inside(c) >= 0; })) return;
    cut.clear();
    for (std::size_t i = 0; i < shape.size(); i++) {
      const Corner &a = shape[i], &b = shape[(i + 1) % shape.size()];
      float from = inside(a), to = inside(b);
      if (from >= 0) cut.push_back(a);
      if ((from >= 0) == (to >= 0)) continue;
      // Where the edge crosses the plane: from 3 to -1 gives t = 0.75.
      float t = from / (from - to);
      cut.push_back({Lerp(a.x, b.x, t), Lerp(a.y, b.y, t), Lerp(a.w, b.w, t), Lerp(a.depth, b.depth, t)});
    }
    std::swap(shape, cut);
  };
  const Frustum frustum(toClip);
  for (Solid& solid : solids_) {
    if (solid.bounds.Max().y < floor || !frustum.Sees(solid.bounds)) continue;
    Find(solid);
    for (const Triangle& triangle : solid.triangles) {
      auto& [a, b, c] = triangle.corners;
      if (std::max({a.y, b.y, c.y}) < floor) continue;
      const Corner corners[] = {place(a), place(b), place(c)};
      if (IsAside(corners) || (triangle.isClosed && IsTurnedAway(corners))) continue;
      shape.assign(std::begin(corners), std::end(corners));
      cutOff(1);
      cutOff(-1);
      // Cutting may leave more than three corners, which are filled as a fan around the first. If
      // nothing is left, the loop does not run.
      for (std::size_t i = 2; i < shape.size(); i++) Fill(shape[0], shape[i - 1], shape[i]);
    }
  }
  return static_cast<float>(std::ranges::count(filled_, true)) / static_cast<float>(filled_.size());
}

void OcclusionBuffer::Fill(const Corner& first, const Corner& second, const Corner& third) {
  // The lower limit keeps the division finite for corners at w = 0.
  auto onPicture = [](const Corner& c) { return Vector2{c.x, c.y} / std::max(c.w, 1e-4f); };
  Vector2 a = onPicture(first), b = onPicture(second), c = onPicture(third);
  auto side = [](Vector2 from, Vector2 to, Vector2 p) {
    return (to.x - from.x) * (p.y - from.y) - (to.y - from.y) * (p.x - from.x);
  };
  float area = side(a, b, c);
  if (area == 0) return;
  // Puts the corners in clockwise order, so that a point inside has no positive side. Triangles of
  // open shapes arrive here in either order.
  if (area > 0) std::swap(b, c);
  auto cell = [](float place, int count) {
    // Turns -1 to 1 into a cell: 0 of 32 columns' range gives 16. The upper edge gives `count`
    // itself, so the loops below stop at the last cell.
    return static_cast<int>(std::clamp((place + 1) / 2 * static_cast<float>(count), 0.0f, static_cast<float>(count)));
  };
  auto [left, right] = std::minmax({a.x, b.x, c.x});
  auto [bottom, top] = std::minmax({a.y, b.y, c.y});
  for (int row = cell(bottom, kRows); row < std::min(cell(top, kRows) + 1, kRows); row++) {
    for (int column = cell(left, kColumns); column < std::min(cell(right, kColumns) + 1, kColumns); column++) {
      Vector2 middle{(static_cast<float>(column) + 0.5f) * 2 / kColumns - 1,
                     (static_cast<float>(row) + 0.5f) * 2 / kRows - 1};
      // A cell counts if its middle is inside or on an edge; a triangle that covers no middle
      // fills nothing.
      if (side(a, b, middle) <= 0 && side(b, c, middle) <= 0 && side(c, a, middle) <= 0)
        filled_[row * kColumns + column] = true;
    }
  }
}

}  // namespace engine
