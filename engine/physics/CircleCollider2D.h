#pragma once

#include "engine/physics/Collider2D.h"

namespace engine {

// A circle. When its object is stretched, it stays a circle and grows with the longer side.
class CircleCollider2D final : public Collider2D {
 public:
  float Radius() const { return radius_; }
  void SetRadius(float radius);

  template <class Type>
  static void Declare(Type& type) {
    DeclareShared(type);
    type.Field("radius", &CircleCollider2D::radius_);
  }

 private:
  RoundedBox Shape() const override;

  float radius_ = 0.5f;
};

}  // namespace engine
