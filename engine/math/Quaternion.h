#pragma once

#include "engine/math/Vector.h"

namespace engine {

// A rotation. Its angles are in degrees, x pitch, y yaw, z roll, and are applied in the order roll, pitch, yaw. Yaw 0
// faces +z, yaw 90 faces +x.
struct Quaternion {
  float x = 0, y = 0, z = 0, w = 1;

  static Quaternion FromAngles(const Vector3& degrees);
  static Quaternion FromAxis(const Vector3& axis, float degrees);
  // Returns the rotation that turns +z to the direction `forward`, or no rotation if `forward` has no length.
  static Quaternion LookRotation(const Vector3& forward, const Vector3& up = Vector3::Up());
  // Each angle is at least 0 and below 360.
  Vector3 Angles() const;

  constexpr bool operator==(const Quaternion&) const = default;
  // Combines two rotations; the right one is applied first.
  constexpr Quaternion operator*(const Quaternion& q) const {
    return {w * q.x + x * q.w + y * q.z - z * q.y, w * q.y + y * q.w + z * q.x - x * q.z,
            w * q.z + z * q.w + x * q.y - y * q.x, w * q.w - x * q.x - y * q.y - z * q.z};
  }
  constexpr Vector3 operator*(const Vector3& v) const {
    Vector3 axis{x, y, z};
    Vector3 side = Cross(axis, v) * 2;
    return v + side * w + Cross(axis, side);
  }
  constexpr Quaternion Inverse() const { return {-x, -y, -z, w}; }
};

// Interpolates along the shorter arc; t is clamped between 0 and 1.
Quaternion Slerp(const Quaternion& from, const Quaternion& to, float t);
// The angle between two rotations in degrees.
float Angle(const Quaternion& a, const Quaternion& b);

}  // namespace engine
