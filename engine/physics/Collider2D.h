#pragma once

#include "engine/physics/ColliderBase.h"

namespace engine {

// A collider of the flat (2D) world: a box or a circle, seen along z. Objects have one if the player can touch them on
// the screen.
class Collider2D : public ColliderBase {
 public:
  Vector2 Offset() const { return offset_; }
  void SetOffset(Vector2 offset);

 protected:
  Collider2D();
  template <class Type>
  static void DeclareShared(Type& type) {
    type.Field("offset", &Collider2D::offset_);
    type.Field("isTrigger", &ColliderBase::isTrigger);
  }
  // Returns a rectangle of this size around the collider's centre, as it lies in the flat world.
  RoundedBox FlatBox(Vector2 size) const;

  Vector2 offset_;  // of the centre, in the object's space, as all measures of a collider
};

}  // namespace engine
