#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// A cylinder with round ends, along one axis of its object. Used for people and trees.
class CapsuleCollider final : public Collider {
 public:
  float Radius() const { return radius_; }
  void SetRadius(float radius);
  // The length from tip to tip, including the round ends.
  float Height() const { return height_; }
  void SetHeight(float height);
  // The object's axis along which the capsule lies: 0 for x, 1 for y, 2 for z.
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
