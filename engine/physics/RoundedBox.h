#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Ray.h"

namespace engine {

struct Matrix;

// The shape of every collider: all points within `radius` of a turned box. A sphere is a box without size, a capsule a
// box with one side; both worlds, the solid and the flat one, are made of it.
struct RoundedBox {
  // Where a ray or a moving sphere first touches.
  struct Touch {
    float distance = 0;
    Vector3 point, normal;
  };
  // How to part two shapes: the first one has to move so far along the normal.
  struct Push {
    Vector3 normal;
    float depth = 0;
  };

  Vector3 center;
  Vector3 axes[3] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};  // each of length 1
  float half[3] = {0, 0, 0};                            // half the box's size along each
  float radius = 0;
  bool flat = false;  // lies in the plane z = 0 and is only compared within it

  // A box, given in the space of an object, as it stands in the world. The radius is in the world's measure.
  static RoundedBox FromLocal(const Matrix& toWorld, const Vector3& center, const Vector3& size);
  static RoundedBox Sphere(const Vector3& center, float radius);
  static RoundedBox Capsule(const Vector3& from, const Vector3& to, float radius);

  Bounds WorldBounds() const;
  // False when nothing is met within the distance, and when the sphere touches from the start.
  bool Cast(const Ray& ray, float sphereRadius, float maxDistance, Touch& touch) const;
  // Also when they only just touch.
  bool Overlaps(const RoundedBox& other) const { return Measure(other, nullptr); }
  bool Overlaps(const RoundedBox& other, Push& push) const { return Measure(other, &push); }

 private:
  bool Measure(const RoundedBox& other, Push* push) const;
  bool MeasureLine(const RoundedBox& box, Push* push) const;
  bool MeasureBoxes(const RoundedBox& other, Push* push) const;
  // The only axis along which it has a size, or any when there is none; -1 for a real box.
  int LineAxis() const;
  float Reach(const Vector3& direction) const;
};

}  // namespace engine
