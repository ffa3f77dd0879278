#pragma once

#include "engine/math/Vector.h"

#include <cstdint>
#include <limits>

namespace engine {

// To the nearest whole number; a half goes to the even one.
inline float Round(float value) { return std::nearbyint(value); }
inline double Round(double value) { return std::nearbyint(value); }
// The same. What does not fit gives the nearest that does, and what is no number gives 0.
std::int64_t RoundToLong(double value);
inline int RoundToInt(double value) {
  constexpr int kLeast = std::numeric_limits<int>::min(), kMost = std::numeric_limits<int>::max();
  if (!(value > kLeast && value < kMost)) return std::isnan(value) ? 0 : value < 0 ? kLeast : kMost;
  int whole = static_cast<int>(value);  // towards 0
  double rest = std::abs(value - whole);
  if (rest > 0.5 || (rest == 0.5 && whole % 2 != 0)) whole += value < 0 ? -1 : 1;
  return whole;
}

// The value wrapped into 0 to the length, negative ones too.
float Repeat(float value, float length);
float MoveTowards(float from, float to, float step);

// Angles are in degrees, and go the shorter way round. The difference is above -180, up to 180.
float DeltaAngle(float from, float to);
float LerpAngle(float from, float to, float t);

inline constexpr float kAnySpeed = std::numeric_limits<float>::infinity();

// One step, of `seconds`, of following a target like a spring that is damped just enough not to swing. It gets near in
// about `smoothTime` and never passes the target. The caller keeps the velocity from step to step.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float seconds,
                 float maxSpeed = kAnySpeed);
Vector2 SmoothDamp(Vector2 current, Vector2 target, Vector2& velocity, float smoothTime, float seconds,
                   float maxSpeed = kAnySpeed);
Vector3 SmoothDamp(const Vector3& current, const Vector3& target, Vector3& velocity, float smoothTime, float seconds,
                   float maxSpeed = kAnySpeed);
float SmoothDampAngle(float current, float target, float& velocity, float smoothTime, float seconds,
                      float maxSpeed = kAnySpeed);

}  // namespace engine
