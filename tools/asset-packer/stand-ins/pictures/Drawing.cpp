/*
 * Keeps a drawing as a list of shapes and paints them in the order in which they were added.
 * Nothing is turned into pixels before painting, so a drawing can be scaled or put into another
 * one without blur.
 */
#include "tools/asset-packer/stand-ins/pictures/Drawing.h"

#include "tools/asset-packer/stand-ins/craft/Palette.h"
#include "tools/painting/Picture.h"

#include <cmath>

namespace standins::pictures {
namespace {

using namespace painting;

constexpr float kSide = 64, kEdge = 1.3f;
constexpr int kEdgeColor = 0x6B4A30;

// Looks the point up in the unscaled shape and scales the distance found there back, so that
// growing the result by an edge gives the right width. The factor must not be zero.
Shape Scaled(Shape shape, float factor) {
  return [shape = std::move(shape), factor](Vector2 point) { return shape(point * (1 / factor)) * factor; };
}

}  // namespace

Drawing& Drawing::Body(Shape shape, int color) {
  layers_.push_back({std::move(shape), color, true});
  return *this;
}

Drawing& Drawing::Mark(Shape shape, int color) {
  layers_.push_back({std::move(shape), color, false});
  return *this;
}

Drawing& Drawing::Add(const Drawing& other, Vector2 at, float scale) {
  // Copied layers keep only the mark that they have an edge, so a small part gets an edge as wide
  // as the rest. `other` must be another drawing, since the loop extends this one's list.
  for (const Layer& layer : other.layers_) {
    layers_.push_back({Move(Scaled(layer.shape, scale), at), layer.color, layer.hasEdge});
  }
  return *this;
}

void Drawing::PaintOn(Picture& picture, Vector2 at, float scale) const {
  for (const Layer& layer : layers_) {
    Shape shape = Move(Scaled(layer.shape, scale), at);
    // The edge is a larger copy underneath, of which the shape leaves just the rim.
    if (layer.hasEdge) picture.Paint(Grow(shape, kEdge * scale), Paint(kEdgeColor));
    picture.Paint(shape, Paint(Mix(layer.color, kWhite, layer.hasEdge ? 0.3f : 0)), Paint(layer.color));
  }
}

engine::Image Drawing::ToImage(int side) const {
  int points = side / Picture::kPixelsPerPoint;
  Picture picture(points, points);
  PaintOn(picture, {}, static_cast<float>(points) / kSide);
  return picture.ToImage();
}

Shape Arc(Vector2 center, float radius, float from, float to, float thickness) {
  constexpr int kSteps = 12;
  std::vector<Vector2> points;
  for (int i = 0; i <= kSteps; i++) {
    // Sine gives x and cosine y, so 0 degrees points up and 90 to the right.
    float turn = (from + (to - from) * static_cast<float>(i) / kSteps) / engine::kDegrees;
    points.push_back(center + Vector2(std::sin(turn), std::cos(turn)) * radius);
  }
  return Path(points, thickness);
}

Shape HeartShape(Vector2 center, float size) {
  // Drawn about 100 units wide, hence the division of the size by 100.
  Shape heart = Mirror(Circle({-25, 16}, 29), 0) | Polygon({{-44.5f, -5.5f}, {0, 20}, {44.5f, -5.5f}, {0, -46}});
  return Move(Scaled(std::move(heart), size / 100), center);
}

}  // namespace standins::pictures
