/*
 * Rounds, wraps and eases numbers and angles. The angle functions reduce a turn to its shorter way
 * with Repeat(), and each form of SmoothDamp() ends in the one for Vector3, with unused
 * coordinates at 0.
 */
#include "engine/math/Numbers.h"

#include <algorithm>

namespace engine {

std::int64_t RoundToLong(double value) {
  using Limits = std::numeric_limits<std::int64_t>;
  if (std::isnan(value)) return 0;
  // As a double, the greatest value is rounded up to 2^63, which no longer fits; hence `>=`.
  if (value >= static_cast<double>(Limits::max())) return Limits::max();
  if (value <= static_cast<double>(Limits::min())) return Limits::min();
  return static_cast<std::int64_t>(Round(value));
}

float Repeat(float value, float length) {
  // Repeat(-30, 360) is -30 + 360 = 330. The clamp catches results that rounding puts just outside
  // the range.
  return length == 0 ? 0 : Clamp(value - std::floor(value / length) * length, 0, length);
}

float MoveTowards(float from, float to, float step) {
  if (std::abs(to - from) <= step) return to;
  return to > from ? from + step : from - step;
}

float DeltaAngle(float from, float to) {
  // From 350 to 10 the difference -340 wraps to 20; from 10 to 350 it is 340, which becomes -20.
  float turn = Repeat(to - from, 360);
  return turn > 180 ? turn - 360 : turn;
}

float LerpAngle(float from, float to, float t) { return from + DeltaAngle(from, to) * Clamp01(t); }

Vector3 SmoothDamp(const Vector3& current, const Vector3& target, Vector3& velocity, float smoothTime, float seconds,
                   float maxSpeed) {
  if (seconds <= 0) return current;
  smoothTime = std::max(smoothTime, 0.0001f);
  // Limits the speed: the spring pulls towards a point that is at most `maxSpeed` * `smoothTime` away.
  Vector3 anchor = MoveTowards(current, target, maxSpeed * smoothTime);
  float stiffness = 2 / smoothTime, decay = std::exp(-stiffness * seconds);
  // This is the exact motion of a critically damped spring, so long steps do not make it swing
  // ever wider.
  Vector3 offset = current - anchor, drift = (velocity + offset * stiffness) * seconds;
  Vector3 next = anchor + (offset + drift) * decay;
  velocity = (velocity - drift * stiffness) * decay;
  // A positive product means that `next` lies beyond the target; then it stops there.
  if (Dot(target - current, next - target) <= 0) return next;
  velocity = {};
  return target;
}

Vector2 SmoothDamp(Vector2 current, Vector2 target, Vector2& velocity, float smoothTime, float seconds,
                   float maxSpeed) {
  Vector3 inSpace(velocity);
  Vector3 next = SmoothDamp(Vector3(current), Vector3(target), inSpace, smoothTime, seconds, maxSpeed);
  velocity = inSpace.XY();
  return next.XY();
}

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float seconds, float maxSpeed) {
  Vector3 inSpace(velocity, 0);
  Vector3 next = SmoothDamp(Vector3(current, 0), Vector3(target, 0), inSpace, smoothTime, seconds, maxSpeed);
  velocity = inSpace.x;
  return next.x;
}

float SmoothDampAngle(float current, float target, float& velocity, float smoothTime, float seconds, float maxSpeed) {
  // The result may leave the range from 0 to 360: from 350 to 10 it moves towards 370.
  return SmoothDamp(current, current + DeltaAngle(current, target), velocity, smoothTime, seconds, maxSpeed);
}

}  // namespace engine
