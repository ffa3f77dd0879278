#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// A rod with round ends, along one axis of its object: what people and trees are made of.
class CapsuleCollider final : public Collider {
 public:
  float Radius() const { return radius_; }
  void SetRadius(float radius);
  // From tip to tip, the round ends included.
  float Height() const { return height_; }
  void SetHeight(float height);
  // The axis: 0 x, 1 y, 2 z.
  int Direction() const { return direction_; }
  void SetDirection(int axis);

  template <class Type>
  static void Declare(Type& type) {
    DeclareShared(type);
    type.Field("radius", &CapsuleCollider::radius_);
    type.Field("height", &CapsuleCollider::height_);
    type.Field("direction", &CapsuleCollider::direction_);
  }

 private:
  RoundedBox Shape() const override;

  float radius_ = 0.5f, height_ = 2;
  int direction_ = 1;
};

}  // namespace engine
