/*
 * Declares the circle's type and builds its shape from the square around it.
 */
#include "engine/physics/CircleCollider2D.h"

#include "engine/scene/Declare.h"

namespace engine {

static const Declares<CircleCollider2D> declaredCircleCollider2D("CircleCollider2D",
                                                                 [](auto& type) { CircleCollider2D::Declare(type); });

void CircleCollider2D::SetRadius(float radius) {
  radius_ = radius;
  ShapeChanged();
}

RoundedBox CircleCollider2D::Shape() const {
  RoundedBox circle = FlatBox({2 * radius_, 2 * radius_});
  // Radius 0.5 on an object scaled by (1, 3) gives halves 0.5 and 1.5, hence radius 1.5.
  circle.radius = std::max(circle.half[0], circle.half[1]);
  circle.half[0] = circle.half[1] = 0;
  return circle;
}

}  // namespace engine
