#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// A box whose sides are parallel to the axes of its object.
class BoxCollider final : public Collider {
 public:
  const Vector3& Size() const { return size_; }
  void SetSize(const Vector3& size);

  template <class Type>
  static void Declare(Type& type) {
    DeclareShared(type);
    type.Field("size", &BoxCollider::size_);
  }

 private:
  RoundedBox Shape() const override;

  Vector3 size_{1, 1, 1};
};

}  // namespace engine
