/*
 * Puts 2D colliders into the flat world and builds their shapes by projection along z.
 */
#include "engine/physics/Collider2D.h"

#include "engine/physics/ColliderWorld.h"

namespace engine {

Collider2D::Collider2D() : ColliderBase(ColliderWorld::Flat()) {}

void Collider2D::SetOffset(Vector2 offset) {
  offset_ = offset;
  ShapeChanged();
}

RoundedBox Collider2D::FlatBox(Vector2 size) const {
  Matrix toPlane = object->ToWorld();
  // Without z, an object turned aside by 60 degrees looks half as wide.
  for (auto& column : toPlane.m) column[2] = 0;
  RoundedBox box = RoundedBox::FromLocal(toPlane, Vector3(offset_), Vector3(size));
  box.axes[2] = {0, 0, 1};
  box.half[2] = 0;
  box.flat = true;
  return box;
}

}  // namespace engine
