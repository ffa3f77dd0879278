#pragma once

#include "engine/math/Vector.h"

#include <cstdint>
#include <limits>

namespace engine {

// Rounds to the nearest whole number, and a half to the even one.
inline float Round(float value) { return std::nearbyint(value); }
inline double Round(double value) { return std::nearbyint(value); }
// RoundToLong and RoundToInt round in the same way. A value that does not fit gives the nearest number that does, and
// NaN gives 0.
std::int64_t RoundToLong(double value);
inline int RoundToInt(double value) {
  constexpr int kLeast = std::numeric_limits<int>::min(), kMost = std::numeric_limits<int>::max();
  if (!(value > kLeast && value < kMost)) return std::isnan(value) ? 0 : value < 0 ? kLeast : kMost;
  int whole = static_cast<int>(value);  // rounded towards 0
  double rest = std::abs(value - whole);
  if (rest > 0.5 || (rest == 0.5 && whole % 2 != 0)) whole += value < 0 ? -1 : 1;
  return whole;
}

// Repeat() wraps the value into the range from 0 to `length`; negative values too.
float Repeat(float value, float length);
float MoveTowards(float from, float to, float step);

// Angles are in degrees and change the shorter way round. DeltaAngle returns more than -180 and at most 180.
float DeltaAngle(float from, float to);
float LerpAngle(float from, float to, float t);

inline constexpr float kAnySpeed = std::numeric_limits<float>::infinity();

// Returns the value after one step of `seconds` towards the target. The value moves like a damped spring, faster if
// `smoothTime` is shorter, and never passes the target. The caller keeps `velocity` from step to step.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float seconds,
                 float maxSpeed = kAnySpeed);
Vector2 SmoothDamp(Vector2 current, Vector2 target, Vector2& velocity, float smoothTime, float seconds,
                   float maxSpeed = kAnySpeed);
Vector3 SmoothDamp(const Vector3& current, const Vector3& target, Vector3& velocity, float smoothTime, float seconds,
                   float maxSpeed = kAnySpeed);
float SmoothDampAngle(float current, float target, float& velocity, float smoothTime, float seconds,
                      float maxSpeed = kAnySpeed);

}  // namespace engine
