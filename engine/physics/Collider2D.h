#pragma once

#include "engine/physics/ColliderBase.h"

namespace engine {

// A collider of the flat world: a box or a circle, seen along z. What the finger can touch on the screen has one.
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
  // A box of the object's own plane, as it lies in the flat world.
  RoundedBox FlatBox(Vector2 size) const;

  Vector2 offset_;  // of the centre, in the space of the object, as all its measures
};

}  // namespace engine
