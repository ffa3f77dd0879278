/*
 * Provides float arithmetic for points and directions in two and three dimensions, on top of a few
 * scalar helpers. Lengths, distances and unit vectors derive from SquareLength(), while
 * interpolation and angles rely on the clamping functions. Whatever needs a square root or an arc
 * cosine is not constexpr; the other functions are. Nothing here keeps shared state.
 */
#pragma once

#include <cmath>

namespace engine {

inline constexpr float kPi = 3.14159265358979f;
inline constexpr float kDegrees = 180 / kPi;  // degrees in a radian

// A NaN fails both comparisons and comes back unchanged.
inline constexpr float Clamp(float value, float low, float high) {
  return value < low ? low : value > high ? high : value;
}
inline constexpr float Clamp01(float value) { return Clamp(value, 0, 1); }
// Returns `from` if t is 0 and `to` if t is 1; t is clamped between 0 and 1.
inline constexpr float Lerp(float from, float to, float t) { return from + (to - from) * Clamp01(t); }

struct Vector2 {
  float x = 0, y = 0;

  constexpr bool operator==(const Vector2&) const = default;
  constexpr Vector2 operator-() const { return {-x, -y}; }
  constexpr Vector2 operator+(Vector2 v) const { return {x + v.x, y + v.y}; }
  constexpr Vector2 operator-(Vector2 v) const { return {x - v.x, y - v.y}; }
  // Multiplies component by component: {2, 3} * {4, 5} is {8, 15}, whereas Dot() gives 23.
  constexpr Vector2 operator*(Vector2 v) const { return {x * v.x, y * v.y}; }
  constexpr Vector2 operator*(float s) const { return {x * s, y * s}; }
  constexpr Vector2 operator/(float s) const { return {x / s, y / s}; }
  constexpr Vector2& operator+=(Vector2 v) { return *this = *this + v; }
  constexpr Vector2& operator-=(Vector2 v) { return *this = *this - v; }
  constexpr Vector2& operator*=(float s) { return *this = *this * s; }

  constexpr float SquareLength() const { return x * x + y * y; }
  float Length() const { return std::sqrt(SquareLength()); }
  // Returns a vector of length 1, or the zero vector if this one has hardly any length.
  Vector2 Normalized() const { return Length() > 1e-5f ? *this / Length() : Vector2{}; }
};

struct Vector3 {
  float x = 0, y = 0, z = 0;

  constexpr Vector3() = default;
  constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  // Explicit, so that Dot() of a Vector2 and a Vector3 does not compile, instead of silently
  // taking the missing z as 0.
  constexpr explicit Vector3(Vector2 v) : x(v.x), y(v.y) {}

  constexpr bool operator==(const Vector3&) const = default;
  constexpr Vector3 operator-() const { return {-x, -y, -z}; }
  constexpr Vector3 operator+(const Vector3& v) const { return {x + v.x, y + v.y, z + v.z}; }
  constexpr Vector3 operator-(const Vector3& v) const { return {x - v.x, y - v.y, z - v.z}; }
  constexpr Vector3 operator*(const Vector3& v) const { return {x * v.x, y * v.y, z * v.z}; }
  constexpr Vector3 operator*(float s) const { return {x * s, y * s, z * s}; }
  constexpr Vector3 operator/(float s) const { return {x / s, y / s, z / s}; }
  constexpr Vector3& operator+=(const Vector3& v) { return *this = *this + v; }
  constexpr Vector3& operator-=(const Vector3& v) { return *this = *this - v; }
  constexpr Vector3& operator*=(float s) { return *this = *this * s; }

  constexpr float SquareLength() const { return x * x + y * y + z * z; }
  float Length() const { return std::sqrt(SquareLength()); }
  // Tests the length first, so that nothing is divided by almost zero; callers must expect a zero
  // vector. {3, 0, 4} has length 5 and becomes {0.6, 0, 0.8}.
  Vector3 Normalized() const { return Length() > 1e-5f ? *this / Length() : Vector3{}; }
  constexpr Vector2 XY() const { return {x, y}; }

  static constexpr Vector3 Right() { return {1, 0, 0}; }
  static constexpr Vector3 Up() { return {0, 1, 0}; }
  static constexpr Vector3 Forward() { return {0, 0, 1}; }
  static constexpr Vector3 One() { return {1, 1, 1}; }
};

inline constexpr Vector2 operator*(float s, Vector2 v) { return v * s; }
inline constexpr Vector3 operator*(float s, const Vector3& v) { return v * s; }

inline constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
inline constexpr float Dot(const Vector3& a, const Vector3& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// Perpendicular to both vectors, or zero if they are parallel. Order matters: Cross(Right(), Up())
// is Forward(), and swapping the two gives the opposite.
inline constexpr Vector3 Cross(const Vector3& a, const Vector3& b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float Distance(Vector2 a, Vector2 b) { return (a - b).Length(); }
inline float Distance(const Vector3& a, const Vector3& b) { return (a - b).Length(); }
inline constexpr Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * Clamp01(t); }
inline constexpr Vector3 Lerp(const Vector3& a, const Vector3& b, float t) { return a + (b - a) * Clamp01(t); }
// Returns `from`, moved towards `to` by at most `step`.
inline Vector3 MoveTowards(const Vector3& from, const Vector3& to, float step) {
  float distance = Distance(from, to);
  // The last step lands exactly on `to`: from x = 0 to 10 with step 4, x becomes 4, 8, then 10.
  // The test for 0 prevents a division by zero if `step` is negative.
  return distance <= step || distance == 0 ? to : from + (to - from) * (step / distance);
}
// The angle between two directions in degrees, 0 to 180.
inline float Angle(const Vector3& a, const Vector3& b) {
  // The vectors need not have length 1. Rounding can push the quotient just past 1, where acos
  // would return NaN, hence the clamp. {1, 0, 0} and {1, 1, 0} give 1 / 1.414, so 45 degrees.
  float lengths = std::sqrt(a.SquareLength() * b.SquareLength());
  return lengths < 1e-15f ? 0 : std::acos(Clamp(Dot(a, b) / lengths, -1, 1)) * kDegrees;
}

}  // namespace engine
