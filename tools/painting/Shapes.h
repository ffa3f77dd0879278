#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"

#include <functional>
#include <vector>

// Shapes are drawn from their distances: how far a point lies outside, and below 0 how far inside. So they can be
// joined, cut, grown and given an edge, and are as sharp as the picture can be. Points: x to the right, y up.
namespace painting {

using engine::Color;
using engine::Vector2;

using Shape = std::function<float(Vector2)>;

Shape Circle(Vector2 center, float radius);
Shape Box(Vector2 center, Vector2 size, float roundness = 0);
// A stroke with round ends.
Shape Line(Vector2 from, Vector2 to, float thickness);
Shape Path(const std::vector<Vector2>& points, float thickness);
// A closed one, also with dents.
Shape Polygon(std::vector<Vector2> points, float roundness = 0);
Shape Star(Vector2 center, float radius, int rays, float inner, float roundness = 0);

Shape operator|(Shape a, Shape b);  // both together
Shape operator&(Shape a, Shape b);  // what they share
Shape operator-(Shape a, Shape b);  // the first without the second
Shape Grow(Shape shape, float by);
// Its edge, as a line of that thickness.
Shape Ring(Shape shape, float thickness);
Shape Move(Shape shape, Vector2 by);
// Clockwise about a point.
Shape Turn(Shape shape, float degrees, Vector2 about = {});
// The same again on the other side of a vertical line.
Shape Mirror(Shape shape, float x);

}  // namespace painting
