/*
 * Declares the capsule's type and builds its world shape from a box around it.
 */
#include "engine/physics/CapsuleCollider.h"

#include "engine/scene/Declare.h"

namespace engine {

static const Declares<CapsuleCollider> declaredCapsuleCollider("CapsuleCollider",
                                                               [](auto& type) { CapsuleCollider::Declare(type); });

void CapsuleCollider::SetRadius(float radius) {
  radius_ = radius;
  ShapeChanged();
}

void CapsuleCollider::SetHeight(float height) {
  height_ = height;
  ShapeChanged();
}

void CapsuleCollider::SetDirection(int axis) {
  direction_ = axis;
  ShapeChanged();
}

RoundedBox CapsuleCollider::Shape() const {
  int along = std::clamp(direction_, 0, 2);
  float sizes[3] = {2 * radius_, 2 * radius_, 2 * radius_};
  sizes[along] = height_;
  RoundedBox rod = RoundedBox::FromLocal(object->ToWorld(), center_, {sizes[0], sizes[1], sizes[2]});
  // The thicker side gives the radius, so a stretched capsule stays round.
  float &a = rod.half[(along + 1) % 3], &b = rod.half[(along + 2) % 3];
  rod.radius = std::max(a, b);
  a = b = 0;
  // Height 2 and radius 0.5 leave a half length of 1 - 0.5 = 0.5; a capsule shorter than its width
  // becomes a sphere.
  rod.half[along] = std::max(rod.half[along] - rod.radius, 0.0f);
  return rod;
}

}  // namespace engine
