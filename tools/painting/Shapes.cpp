/*
 * Builds distance functions and combines them. Each shape holds copies of what it was built from,
 * so it can outlive its arguments. Path joins Lines, Star hands its corners to Polygon, and Mirror
 * joins a shape with its reflection; the other wrappers change the position they pass on or the
 * distance that comes back.
 */
#include "tools/painting/Shapes.h"

#include <algorithm>
#include <cmath>

namespace painting {
namespace {

float ToSegment(Vector2 p, Vector2 a, Vector2 b) {
  Vector2 way = b - a;
  // A segment without length keeps `part` at 0, which avoids a division by zero. Path needs this
  // for its first dot.
  float part = way.SquareLength() > 0 ? engine::Clamp01(Dot(p - a, way) / way.SquareLength()) : 0;
  return engine::Distance(p, a + way * part);
}

}  // namespace

Shape Circle(Vector2 center, float radius) {
  return [=](Vector2 p) { return engine::Distance(p, center) - radius; };
}

Shape Box(Vector2 center, Vector2 size, float roundness) {
  // The box shrinks by the roundness and the distance is reduced by it again, so the size stays:
  // width 10 with roundness 2 gives 3 + 2 = 5 to each side.
  Vector2 half = size * 0.5f - Vector2{roundness, roundness};
  return [=](Vector2 p) {
    Vector2 d{std::fabs(p.x - center.x) - half.x, std::fabs(p.y - center.y) - half.y};
    return Vector2{std::max(d.x, 0.0f), std::max(d.y, 0.0f)}.Length() + std::min(std::max(d.x, d.y), 0.0f) - roundness;
  };
}

Shape Line(Vector2 from, Vector2 to, float thickness) {
  return [=](Vector2 p) { return ToSegment(p, from, to) - thickness / 2; };
}

Shape Path(const std::vector<Vector2>& points, float thickness) {
  Shape path = Line(points[0], points[0], thickness);
  for (std::size_t i = 1; i < points.size(); i++) path = std::move(path) | Line(points[i - 1], points[i], thickness);
  return path;
}

Shape Polygon(std::vector<Vector2> points, float roundness) {
  return [points = std::move(points), roundness](Vector2 p) {
    float distance = engine::Distance(p, points[0]);
    bool isInside = false;
    for (std::size_t i = 0, before = points.size() - 1; i < points.size(); before = i++) {
      Vector2 a = points[before], b = points[i];
      distance = std::min(distance, ToSegment(p, a, b));
      // Each edge that a ray to the right crosses flips the answer. The first test fails for level
      // edges, so the division is never by zero.
      if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (b.x - a.x) * (p.y - a.y) / (b.y - a.y)) isInside = !isInside;
    }
    return (isInside ? -distance : distance) - roundness;
  };
}

Shape Star(Vector2 center, float radius, int rays, float inner, float roundness) {
  std::vector<Vector2> points;
  for (int i = 0; i < rays * 2; i++) {
    float turn = engine::kPi * static_cast<float>(i) / static_cast<float>(rays);
    // Corners go clockwise from the top, outer and inner in turn: 5 rays give 10 corners, 36
    // degrees apart.
    points.push_back(center + Vector2{std::sin(turn), std::cos(turn)} * (i % 2 == 0 ? radius : inner));
  }
  return Polygon(std::move(points), roundness);
}

Shape operator|(Shape a, Shape b) {
  return [a = std::move(a), b = std::move(b)](Vector2 p) { return std::min(a(p), b(p)); };
}
Shape operator&(Shape a, Shape b) {
  return [a = std::move(a), b = std::move(b)](Vector2 p) { return std::max(a(p), b(p)); };
}
Shape operator-(Shape a, Shape b) {
  return [a = std::move(a), b = std::move(b)](Vector2 p) { return std::max(a(p), -b(p)); };
}
Shape Grow(Shape shape, float by) {
  return [shape = std::move(shape), by](Vector2 p) { return shape(p) - by; };
}
Shape Ring(Shape shape, float thickness) {
  return [shape = std::move(shape), thickness](Vector2 p) { return std::fabs(shape(p)) - thickness / 2; };
}
Shape Move(Shape shape, Vector2 by) {
  return [shape = std::move(shape), by](Vector2 p) { return shape(p - by); };
}
Shape Turn(Shape shape, float degrees, Vector2 about) {
  float sine = std::sin(degrees / engine::kDegrees), cosine = std::cos(degrees / engine::kDegrees);
  return [shape = std::move(shape), sine, cosine, about](Vector2 p) {
    Vector2 d = p - about;
    // Turning the position counter-clockwise makes the shape appear turned clockwise.
    return shape(about + Vector2{d.x * cosine - d.y * sine, d.x * sine + d.y * cosine});
  };
}
Shape Mirror(Shape shape, float x) {
  Shape other = [shape, x](Vector2 p) { return shape({2 * x - p.x, p.y}); };
  return std::move(shape) | std::move(other);
}

}  // namespace painting
