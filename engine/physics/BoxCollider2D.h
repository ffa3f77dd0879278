#pragma once

#include "engine/physics/Collider2D.h"

namespace engine {

// A rectangle. Nearly every button has one.
class BoxCollider2D final : public Collider2D {
 public:
  Vector2 Size() const { return size_; }
  void SetSize(Vector2 size);

  template <class Type>
  static void Declare(Type& type) {
    DeclareShared(type);
    type.Field("size", &BoxCollider2D::size_);
  }

 private:
  RoundedBox Shape() const override { return FlatBox(size_); }

  Vector2 size_{1, 1};
};

}  // namespace engine
