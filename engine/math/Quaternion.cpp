#include "engine/math/Quaternion.h"

namespace engine {

namespace {

float Dot(const Quaternion& a, const Quaternion& b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }

Quaternion Normalized(const Quaternion& q) {
  float length = std::sqrt(Dot(q, q));
  return length < 1e-15f ? Quaternion{} : Quaternion{q.x / length, q.y / length, q.z / length, q.w / length};
}

// Returns the rotation that turns the x, y and z axes to these three directions.
Quaternion FromAxes(const Vector3& x, const Vector3& y, const Vector3& z) {
  float trace = x.x + y.y + z.z;
  if (trace > 0) return Normalized({y.z - z.y, z.x - x.z, x.y - y.x, trace + 1});
  if (x.x >= y.y && x.x >= z.z) return Normalized({1 + x.x - y.y - z.z, x.y + y.x, z.x + x.z, y.z - z.y});
  if (y.y >= z.z) return Normalized({x.y + y.x, 1 - x.x + y.y - z.z, y.z + z.y, z.x - x.z});
  return Normalized({z.x + x.z, y.z + z.y, 1 - x.x - y.y + z.z, x.y - y.x});
}

// Returns degrees from 0 up to, but without, 360. An angle that rounding has left just below 360 becomes 0.
float FullTurn(double radians) {
  constexpr double kHair = 1e-4;
  double degrees = radians * 180 / 3.14159265358979323846;
  if (degrees < 0) degrees += 360;
  return degrees > 360 - kHair ? 0 : static_cast<float>(degrees);
}

}  // namespace

Quaternion Quaternion::FromAngles(const Vector3& degrees) {
  return FromAxis(Vector3::Up(), degrees.y) * FromAxis(Vector3::Right(), degrees.x) *
         FromAxis(Vector3::Forward(), degrees.z);
}

Quaternion Quaternion::FromAxis(const Vector3& axis, float degrees) {
  float half = degrees / 2 / kDegrees;
  Vector3 side = axis.Normalized() * std::sin(half);
  return side == Vector3{} ? Quaternion{} : Quaternion{side.x, side.y, side.z, std::cos(half)};
}

Quaternion Quaternion::LookRotation(const Vector3& forward, const Vector3& up) {
  Vector3 z = forward.Normalized();
  if (z == Vector3{}) return {};
  Vector3 x = Cross(up.Normalized(), z).Normalized();
  if (x == Vector3{}) {  // `forward` is parallel to `up`: takes the shortest turn
    if (z.z < -0.99999f) return {0, 1, 0, 0};
    Vector3 axis = Cross(Vector3::Forward(), z);
    return Normalized({axis.x, axis.y, axis.z, 1 + z.z});
  }
  return FromAxes(x, Cross(z, x), z);
}

Vector3 Quaternion::Angles() const {
  double qx = x, qy = y, qz = z, qw = w;
  double forwardX = 2 * (qx * qz + qw * qy), forwardY = 2 * (qy * qz - qw * qx);
  double forwardZ = qw * qw - qx * qx - qy * qy + qz * qz;
  double level = std::hypot(forwardX, forwardZ);
  double pitch = std::atan2(-forwardY, level);
  if (level < 1e-5) {  // looking straight up or down, yaw and roll are the same turn: all of it becomes yaw
    double rightX = qw * qw + qx * qx - qy * qy - qz * qz, rightZ = 2 * (qx * qz - qw * qy);
    return {FullTurn(pitch), FullTurn(std::atan2(-rightZ, rightX)), 0};
  }
  double rightY = 2 * (qx * qy + qw * qz), upY = qw * qw - qx * qx + qy * qy - qz * qz;
  return {FullTurn(pitch), FullTurn(std::atan2(forwardX, forwardZ)), FullTurn(std::atan2(rightY, upY))};
}

Quaternion Slerp(const Quaternion& from, const Quaternion& to, float t) {
  t = Clamp01(t);
  float cosine = Dot(from, to);
  float sign = cosine < 0 ? -1 : 1;
  cosine *= sign;
  float a = 1 - t, b = t;
  if (cosine < 0.9995f) {  // for smaller angles a straight line is exact enough
    float angle = std::acos(cosine), sine = std::sin(angle);
    a = std::sin(a * angle) / sine;
    b = std::sin(b * angle) / sine;
  }
  b *= sign;
  return Normalized({from.x * a + to.x * b, from.y * a + to.y * b, from.z * a + to.z * b, from.w * a + to.w * b});
}

float Angle(const Quaternion& a, const Quaternion& b) {
  Quaternion between = a.Inverse() * b;
  return 2 * std::atan2(Vector3{between.x, between.y, between.z}.Length(), std::abs(between.w)) * kDegrees;
}

}  // namespace engine
