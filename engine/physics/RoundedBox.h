#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Ray.h"

namespace engine {

struct Matrix;

// The shape of every collider in both worlds: all points within `radius` of a rotated box. A sphere is a box without
// size, a capsule a box with a size along one axis only.
struct RoundedBox {
  // Where a ray or a moving sphere first touches the shape.
  struct Touch {
    float distance = 0;
    Vector3 point, normal;
  };
  // How to separate two shapes: the first one has to move by `depth` along `normal`.
  struct Push {
    Vector3 normal;
    float depth = 0;
  };

  Vector3 center;
  Vector3 axes[3] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};  // each of length 1
  float half[3] = {0, 0, 0};                            // half the box's size along each axis
  float radius = 0;
  bool flat = false;  // lies in the plane z = 0, and depth does not count

  // Converts a box from an object's space to the world. Sphere() and Capsule() take world units.
  static RoundedBox FromLocal(const Matrix& toWorld, const Vector3& center, const Vector3& size);
  static RoundedBox Sphere(const Vector3& center, float radius);
  static RoundedBox Capsule(const Vector3& from, const Vector3& to, float radius);

  Bounds WorldBounds() const;
  // Returns false if nothing is hit within `maxDistance`, or if the sphere touches the shape from the start.
  bool Cast(const Ray& ray, float sphereRadius, float maxDistance, Touch& touch) const;
  // Also true if the shapes only just touch.
  bool Overlaps(const RoundedBox& other) const { return Measure(other, nullptr); }
  bool Overlaps(const RoundedBox& other, Push& push) const { return Measure(other, &push); }

 private:
  bool Measure(const RoundedBox& other, Push* push) const;
  bool MeasureLine(const RoundedBox& box, Push* push) const;
  bool MeasureBoxes(const RoundedBox& other, Push* push) const;
  // Returns the only axis along which the box has a size, any axis if it has no size, or -1 if it has several.
  int LineAxis() const;
  float Reach(const Vector3& direction) const;
};

}  // namespace engine
