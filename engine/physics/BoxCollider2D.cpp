/*
 * Declares the flat box collider's type; a new size is stored and then announced, so that the
 * world measures it again.
 */
#include "engine/physics/BoxCollider2D.h"

#include "engine/scene/Declare.h"

namespace engine {

static const Declares<BoxCollider2D> declaredBoxCollider2D("BoxCollider2D",
                                                           [](auto& type) { BoxCollider2D::Declare(type); });

void BoxCollider2D::SetSize(Vector2 size) {
  size_ = size;
  ShapeChanged();
}

}  // namespace engine
