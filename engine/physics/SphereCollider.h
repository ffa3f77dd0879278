#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// A sphere. When its object is stretched, it stays a sphere and grows with the longest side.
class SphereCollider final : public Collider {
 public:
  float Radius() const { return radius_; }
  void SetRadius(float radius);

  template <class Type>
  static void Declare(Type& type) {
    DeclareShared(type);
    type.Field("radius", &SphereCollider::radius_);
  }

 private:
  RoundedBox Shape() const override;

  float radius_ = 0.5f;
};

}  // namespace engine
