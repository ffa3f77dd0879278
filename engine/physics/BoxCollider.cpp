/*
 * Declares the box collider's type and derives its world shape from the object's matrix at each
 * call, so nothing needs refreshing here.
 */
#include "engine/physics/BoxCollider.h"

#include "engine/scene/Declare.h"

namespace engine {

static const Declares<BoxCollider> declaredBoxCollider("BoxCollider", [](auto& type) { BoxCollider::Declare(type); });

void BoxCollider::SetSize(const Vector3& size) {
  size_ = size;
  ShapeChanged();
}

RoundedBox BoxCollider::Shape() const { return RoundedBox::FromLocal(object->ToWorld(), center_, size_); }

}  // namespace engine
