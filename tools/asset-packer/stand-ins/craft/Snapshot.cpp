/*
 * Draws a mesh into a picture without a graphics card. TakeSnapshot() projects the vertices onto
 * the eye's axes, fits them into a canvas three times as fine as the picture, and fills the
 * triangles with a depth test. Then it adds the dark edge and averages blocks of nine points into
 * pixels. The edge has to come before the averaging, so that it is smoothed as well. Between these
 * steps, the colour kNothing marks the points that are still empty.
 */
#include "tools/asset-packer/stand-ins/craft/Snapshot.h"

#include "engine/math/Matrix.h"
#include "engine/render/shapes/Mesh.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace standins {
namespace {

using engine::Vector3;

constexpr int kFine = 3;  // points along each side of a pixel
// Both are shares of the canvas's side. For a picture of 128 pixels the canvas has 384 points, so
// the margin is about 27 points and the edge reaches 6, which leaves the edge room inside the
// margin.
constexpr float kMargin = 0.07f, kEdge = 0.018f;

// Has() tells empty points by this exact colour. It is negative so that no colour of a mesh can be
// mistaken for it.
constexpr Vector3 kNothing(-1, -1, -1), kDark(0.42f, 0.29f, 0.19f);

struct Canvas {
  explicit Canvas(int side)
      : side(side), colors(side * side, kNothing), depths(side * side, std::numeric_limits<float>::max()) {}
  // Points outside the canvas count as empty, so AddEdge() can ask for neighbours without checking
  // the borders.
  bool Has(int x, int y) const { return x >= 0 && y >= 0 && x < side && y < side && colors[y * side + x] != kNothing; }

  int side;
  std::vector<Vector3> colors;  // red, green, blue
  std::vector<float> depths;
};

// Returns twice the area of the triangle in x and y. The sign depends on the order of the corners.
float Area(const Vector3& a, const Vector3& b, const Vector3& c) {
  return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
}

void Draw(Canvas& canvas, const Vector3 (&at)[3], const Vector3 (&colors)[3]) {
  float area = Area(at[0], at[1], at[2]);
  // A triangle seen edge-on covers nothing, and its area would be a divisor of almost zero below.
  if (std::fabs(area) < 1e-6f) return;
  auto bound = [&](float value) { return std::clamp(static_cast<int>(value), 0, canvas.side - 1); };
  auto [left, right] = std::minmax({at[0].x, at[1].x, at[2].x});
  auto [low, high] = std::minmax({at[0].y, at[1].y, at[2].y});
  for (int y = bound(low); y <= bound(high); y++) {
    for (int x = bound(left); x <= bound(right); x++) {
      Vector3 point(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f, 0);
      // These are the weights of the three corners at the middle of the point. Dividing by the
      // signed area makes them positive inside for either order of corners, so triangles that face
      // away are drawn too and the depth test sorts them out.
      float a = Area(at[1], at[2], point) / area, b = Area(at[2], at[0], point) / area, c = 1 - a - b;
      if (a < 0 || b < 0 || c < 0) continue;
      float depth = at[0].z * a + at[1].z * b + at[2].z * c;
      int place = y * canvas.side + x;
      if (depth >= canvas.depths[place]) continue;
      canvas.depths[place] = depth;
      canvas.colors[place] = colors[0] * a + colors[1] * b + colors[2] * c;
    }
  }
}

// Puts a dark edge around what is drawn.
void AddEdge(Canvas& canvas) {
  int reach = static_cast<int>(static_cast<float>(canvas.side) * kEdge);
  // The tests read this copy. On the canvas itself, fresh edge points would count as drawn and the
  // edge would keep growing.
  const Canvas drawn = canvas;
  for (int y = 0; y < canvas.side; y++) {
    for (int x = 0; x < canvas.side; x++) {
      // Only points with an empty neighbour stamp a disc, because discs further inside would add
      // next to nothing for much work.
      bool isInside = drawn.Has(x - 1, y) && drawn.Has(x + 1, y) && drawn.Has(x, y - 1) && drawn.Has(x, y + 1);
      if (!drawn.Has(x, y) || isInside) continue;
      for (int dy = -reach; dy <= reach; dy++) {
        for (int dx = -reach; dx <= reach; dx++) {
          if (dx * dx + dy * dy > reach * reach || drawn.Has(x + dx, y + dy)) continue;
          if (std::min(x + dx, y + dy) < 0 || std::max(x + dx, y + dy) >= canvas.side) continue;
          canvas.colors[(y + dy) * canvas.side + x + dx] = kDark;
        }
      }
    }
  }
}

}  // namespace

engine::Image TakeSnapshot(const engine::MeshData& shape, int side) {
  // The eye is in front of the shape (z), above it and to its right.
  Vector3 toEye = Vector3(0.45f, 0.55f, 1).Normalized(), light = Vector3(-0.35f, 0.9f, 0.65f).Normalized();
  Vector3 across = Cross(toEye, Vector3::Up()).Normalized(), up = Cross(across, toEye).Normalized();
  std::vector<Vector3> seen;
  Vector3 low(1e9f, 1e9f, 0), high(-1e9f, -1e9f, 0);
  for (const Vector3& position : shape.positions) {
    // Rows of the picture run downwards, so y is negated. Depth is negated so that nearer points
    // have smaller values, as Draw() expects.
    Vector3 at(Dot(position, across), -Dot(position, up), -Dot(position, toEye));
    low = {std::min(low.x, at.x), std::min(low.y, at.y), 0};
    high = {std::max(high.x, at.x), std::max(high.y, at.y), 0};
    seen.push_back(at);
  }
  Canvas canvas(side * kFine);
  auto whole = static_cast<float>(canvas.side);
  // One scale for both directions keeps the proportions, and the longer one fills 86% of the
  // canvas. The 0.01 prevents a division by zero for a shape without extent.
  float scale = whole * (1 - 2 * kMargin) / std::max({high.x - low.x, high.y - low.y, 0.01f});
  for (Vector3& at : seen) {
    at = {(at.x - (low.x + high.x) / 2) * scale + whole / 2, (at.y - (low.y + high.y) / 2) * scale + whole / 2, at.z};
  }
  for (auto& piece : shape.triangles) {
    for (std::size_t i = 0; i + 2 < piece.size(); i += 3) {
      Vector3 at[3];
      Vector3 colors[3];
      for (int corner = 0; corner < 3; corner++) {
        int index = piece[i + corner];
        at[corner] = seen[index];
        // With normals of length one this runs from 0.62 to about 1.1, so bright colours can pass
        // 1 until they are clamped at the end.
        float shine = 0.68f + 0.38f * std::max(Dot(shape.normals[index], light), 0.0f) + 0.06f * shape.normals[index].y;
        const engine::Color& color = shape.colors[index];
        colors[corner] = Vector3(color.r, color.g, color.b) * shine;
      }
      Draw(canvas, at, colors);
    }
  }
  AddEdge(canvas);

  engine::Image image{side, side, {}};
  image.Pixels.reserve(static_cast<std::size_t>(side) * side * 4);
  for (int y = 0; y < side; y++) {
    for (int x = 0; x < side; x++) {
      Vector3 sum;
      float count = 0;
      for (int point = 0; point < kFine * kFine; point++) {
        int px = x * kFine + point % kFine, py = y * kFine + point / kFine;
        // The comma keeps both steps under the condition. Colours are averaged over the covered
        // points only, so empty ones do not tint the outline; they lower the alpha instead. With 3
        // of 9 points covered, alpha is 1/3, stored as 85.
        if (canvas.Has(px, py)) sum += canvas.colors[py * canvas.side + px], count++;
      }
      if (count > 0) sum = sum * (1 / count);
      for (float part : {sum.x, sum.y, sum.z, count / (kFine * kFine)}) {
        image.Pixels.push_back(static_cast<std::uint8_t>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f));
      }
    }
  }
  return image;
}

}  // namespace standins
