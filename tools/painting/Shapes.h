#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"

#include <functional>
#include <vector>

// A shape is a function that returns how far a position lies outside the shape, or a negative number inside it. So
// shapes can be joined, cut, grown and outlined, and are sharp at every size. x points to the right, y up.
namespace painting {

using engine::Color;
using engine::Vector2;

using Shape = std::function<float(Vector2)>;

Shape Circle(Vector2 center, float radius);
Shape Box(Vector2 center, Vector2 size, float roundness = 0);
// A line with round ends.
Shape Line(Vector2 from, Vector2 to, float thickness);
Shape Path(const std::vector<Vector2>& points, float thickness);
// A closed polygon, which may be concave.
Shape Polygon(std::vector<Vector2> points, float roundness = 0);
Shape Star(Vector2 center, float radius, int rays, float inner, float roundness = 0);

Shape operator|(Shape a, Shape b);  // both together
Shape operator&(Shape a, Shape b);  // where both overlap
Shape operator-(Shape a, Shape b);  // the first shape without the second
Shape Grow(Shape shape, float by);
// Returns the edge of the shape as a line of this thickness.
Shape Ring(Shape shape, float thickness);
Shape Move(Shape shape, Vector2 by);
// Turns the shape clockwise about a point.
Shape Turn(Shape shape, float degrees, Vector2 about = {});
// Returns the shape together with its mirror image on the other side of the vertical line at x.
Shape Mirror(Shape shape, float x);

}  // namespace painting
