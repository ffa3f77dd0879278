/*
 * Moves camera options towards others in place. A call starts from the values held now, not from
 * those at the start of a blend: going from 0 to 10, two calls of Lerp() with t = 0.5 give 5 and
 * then 7.5.
 */
#include "game/world/traits/CameraOptions.h"

#include "engine/math/Numbers.h"

// Limits `t` to 0..1 before easing it; 0.25 becomes about 0.16.
static float EaseBlend(float t) {
  t = engine::Clamp01(t);
  return t * t * (3 - 2 * t);
}

void CameraOptionMinMax::Lerp(const CameraOptionMinMax& source, float t) {
  if (t >= 1) enable = source.enable;
  min = engine::Lerp(min, source.min, EaseBlend(t));
  max = engine::Lerp(max, source.max, EaseBlend(t));
}

void CameraOptionMinMax::LerpAngle(const CameraOptionMinMax& source, float t) {
  if (t >= 1) enable = source.enable;
  min = engine::LerpAngle(min, source.min, t);
  max = engine::LerpAngle(max, source.max, t);
}

void CameraOptionFloat::Lerp(const CameraOptionFloat& source, float t) {
  if (t >= 1) enable = source.enable;
  value = engine::Lerp(value, source.value, EaseBlend(t));
}

void CameraOptionFloat::LerpAngle(const CameraOptionFloat& source, float t) {
  if (t >= 1) enable = source.enable;
  value = engine::LerpAngle(value, source.value, t);
}

void CameraOptionVector2::Lerp(const CameraOptionVector2& source, float t) {
  if (t >= 1) enable = source.enable;
  // From a disabled (4, 2) to an enabled (6, 0), t = 0.5 gives (3, 0).
  value =
      engine::Lerp(enable ? value : engine::Vector2(), source.enable ? source.value : engine::Vector2(), EaseBlend(t));
}
