/*
 * Computes the easing curves without keeping any state. Ease picks the formula by type. Most
 * families are written once, as the curve that starts slowly, and Out and InOut derive the others
 * by mirroring it; the elastic curves and the spring have formulas of their own.
 */
#include "engine/tween/Easing.h"

#include "engine/math/Vector.h"

#include <cmath>

namespace engine {
namespace {

// Joins four parabolas. 7.5625 is d squared, so neighbouring arcs meet at 1: at t = 1 / d the
// first gives 1 and the second 0.25 + 0.75. Changing d alone would break the joins.
float BounceOut(float t) {
  constexpr float d = 2.75f;
  auto arc = [t](float middle, float floor) { return 7.5625f * (t - middle) * (t - middle) + floor; };
  if (t < 1 / d) return arc(0, 0);
  if (t < 2 / d) return arc(1.5f / d, 0.75f);
  if (t < 2.5f / d) return arc(2.25f / d, 0.9375f);
  return arc(2.625f / d, 0.984375f);
}

// Negative while t is below s / (s + 1), which is the pull back before the start; at 1 the result
// is 1 for any s.
float BackIn(float t, float s) { return t * t * ((s + 1) * t - s); }

// Returns the damped oscillation that elastic curves have at their end.
float Swing(float t, float period) { return std::exp2(-10 * t) * std::sin((t - period / 4) * 2 * kPi / period); }

float ElasticOut(float t, float overshoot, float period) {
  // At t = 0 the swing is -1, so a full overshoot of 2 would start the curve at -1. Growing it
  // from 1 over the first 0.4 makes it start at 0.
  if (overshoot > 1 && t < 0.4f) overshoot = 1 + t / 0.4f * (overshoot - 1);
  return 1 + Swing(t, period) * overshoot;
}

float ElasticInOut(float t, float overshoot, float period) {
  float g = 2 * t;
  if (overshoot > 1 && g < 0.2f) overshoot = 1 + g / 0.2f * (overshoot - 1);
  if (overshoot > 1 && g > 0.8f) overshoot = 1 + (1 - g) / 0.2f * (overshoot - 1);
  // The swing grows in the first half and dies away in the second. With an overshoot of 1, both
  // give 0.5 where they meet.
  if (g < 1) {
    return -0.5f * std::exp2(10 * (g - 1)) * std::sin((g - 1 - period / 4) * 2 * kPi / period) * overshoot;
  }
  return 1 + 0.5f * Swing(g - 1, period) * overshoot;
}

// The mirror image of ElasticOut: an overshoot above 1 shrinks back to 1 over the last 0.4, so
// that the curve arrives at 1.
float ElasticIn(float t, float overshoot, float period) {
  if (overshoot > 1 && t > 0.6f) overshoot = 1 + (1 - t) / 0.4f * (overshoot - 1);
  return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * kPi / period) * overshoot;
}

float Spring(float t) {
  // Above 1, pow would get a negative base with a fractional exponent and return NaN.
  t = Clamp01(t);
  return ((1 - t) * 1.2f + 1) * (t + std::pow(1 - t, 2.2f) * std::sin(t * kPi * (0.2f + 2.5f * t * t * t)));
}

float Power(float t, int exponent) {
  float result = t;
  while (--exponent > 0) result *= t;
  return result;
}

// Out() turns a curve that starts slowly into one that ends slowly. InOut() makes a curve that does both.
template <class In>
float Out(float t, In in) {
  return 1 - in(1 - t);
}
template <class In>
float InOut(float t, In in) {
  // Each half runs the whole curve at double speed and half height. Quad at 0.75 gives 1 - 0.25 /
  // 2 = 0.875.
  return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

float Quad(float t) { return Power(t, 2); }
float Cubic(float t) { return Power(t, 3); }
float Quart(float t) { return Power(t, 4); }
float Quint(float t) { return Power(t, 5); }
float Sine(float t) { return 1 - std::cos(t * kPi / 2); }
float Expo(float t) { return std::exp2(10 * (t - 1)); }
// fmax keeps the root real if t lies slightly above 1.
float Circ(float t) { return 1 - std::sqrt(std::fmax(0, 1 - t * t)); }
float BounceIn(float t) { return 1 - BounceOut(1 - t); }

}  // namespace

float Ease(EaseType type, float t, float overshoot, float period) {
  // With an overshoot of 1, the curve dips to about -0.1.
  float back = 1.70158f * overshoot;
  switch (type) {
    case EaseType::easeInQuad:
      return Quad(t);
    case EaseType::easeOutQuad:
      return Out(t, Quad);
    case EaseType::easeInOutQuad:
      return InOut(t, Quad);
    case EaseType::easeInCubic:
      return Cubic(t);
    case EaseType::easeOutCubic:
      return Out(t, Cubic);
    case EaseType::easeInOutCubic:
      return InOut(t, Cubic);
    case EaseType::easeInQuart:
      return Quart(t);
    case EaseType::easeOutQuart:
      return Out(t, Quart);
    case EaseType::easeInOutQuart:
      return InOut(t, Quart);
    case EaseType::easeInQuint:
      return Quint(t);
    case EaseType::easeOutQuint:
      return Out(t, Quint);
    case EaseType::easeInOutQuint:
      return InOut(t, Quint);
    case EaseType::easeInSine:
      return Sine(t);
    case EaseType::easeOutSine:
      return Out(t, Sine);
    case EaseType::easeInOutSine:
      return InOut(t, Sine);
    case EaseType::easeInExpo:
      return Expo(t);
    case EaseType::easeOutExpo:
      return Out(t, Expo);
    case EaseType::easeInOutExpo:
      return InOut(t, Expo);
    case EaseType::easeInCirc:
      return Circ(t);
    case EaseType::easeOutCirc:
      return Out(t, Circ);
    case EaseType::easeInOutCirc:
      return InOut(t, Circ);
    case EaseType::easeInBounce:
      return BounceIn(t);
    case EaseType::easeOutBounce:
      return BounceOut(t);
    case EaseType::easeInOutBounce:
      return InOut(t, BounceIn);
    case EaseType::easeInBack:
      return BackIn(t, back);
    case EaseType::easeOutBack:
      return Out(t, [=](float u) { return BackIn(u, back); });
    case EaseType::easeInOutBack:
      // Halving the curve also halves its dip; the factor 1.525 brings it back to about -0.1 for
      // an overshoot of 1.
      return InOut(t, [=](float u) { return BackIn(u, back * 1.525f * overshoot); });
    case EaseType::easeInElastic:
      // The oscillation has not quite died away at its quiet end, so both ends are returned
      // exactly.
      return t <= 0 || t >= 1 ? t : ElasticIn(t, overshoot, period);
    case EaseType::easeOutElastic:
      return t <= 0 || t >= 1 ? t : ElasticOut(t, overshoot, period);
    case EaseType::easeInOutElastic:
      return t <= 0 || t >= 1 ? t : ElasticInOut(t, overshoot, period);
    case EaseType::easeSpring:
      return Spring(t);
    // For animationCurve, t passes unchanged and the tween's curve alone shapes the motion.
    default:
      return t;
  }
}

}  // namespace engine
