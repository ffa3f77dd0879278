/*
 * Calculates points on curves and values between a start and an end. The functions for a list of
 * points turn `pos` into a place in the list and blend the points around it by the fraction that
 * is left; FindWindow() picks these points for the B-spline and the Bezier curve. The eased
 * movements take a factor from Ease() or a custom curve and apply it to the difference between the
 * two values. Nothing is kept between calls.
 */
#include "game/foundation/curves/Curves.h"

#include "engine/math/Curve.h"

#include <algorithm>

using engine::Curve;
using engine::Lerp;
using engine::Vector3;

namespace MathFunctions {
namespace {

// The four points around a position on a curve. `t` is the position between the second and the third, from 0 to 1.
struct Window {
  // These refer to elements of the list given to FindWindow(), so a Window must not outlive that
  // list.
  const Vector3 &p0, &p1, &p2, &p3;
  float t;
};

// Needs at least four points, or the clamp's upper bound falls below its lower one. With 6 points,
// pos 1.5 gives points 1 to 4 and t = 0.5.
Window FindWindow(const Points& points, int pointCount, float pos) {
  int i = std::clamp(static_cast<int>(pos), 0, pointCount - 4);
  return {points[i], points[i + 1], points[i + 2], points[i + 3], pos - static_cast<float>(static_cast<int>(pos))};
}

}  // namespace

Vector3 CalculateSimpleWaypoint(const Points& points, int pointCount, float pos, bool loop) {
  if (pointCount <= 0) return {};
  if (pointCount == 1) return points[0];
  auto count = static_cast<float>(pointCount);
  if (loop) {
    pos = std::fmod(pos, count);
    // fmod() keeps the sign, so a negative place moves up by one round: with 4 points, -0.5
    // becomes 3.5, halfway from the last point to the first.
    if (pos < 0) pos += count;
    // Adding count to a tiny negative number can round to count itself, an index beyond the last
    // point.
    if (pos >= count) pos = 0;
  } else {
    pos = engine::Clamp(pos, 0, count - 1);
  }
  int i = static_cast<int>(pos);
  return Lerp(points[i], points[(i + 1) % pointCount], pos - static_cast<float>(i));
}

Vector3 CalculateCatmullRomSpline(const Points& points, int pointCount, float pos) {
  if (pointCount <= 0) return {};
  if (pointCount == 1) return points[0];
  int last = pointCount - 1;
  float place = static_cast<float>(pointCount) * pos;
  int i = std::clamp(static_cast<int>(place), 0, last);
  // Near the ends, the first or last point stands in for missing neighbours.
  return GetPointOnCatmullRomCurve(points[std::max(i - 1, 0)], points[i], points[std::min(i + 1, last)],
                                   points[std::min(i + 2, last)], place - static_cast<float>(static_cast<int>(place)));
}

Vector3 CalculateBSpline(const Points& points, int pointCount, float pos) {
  if (pointCount <= 0) return {};
  if (pointCount < 4) return points[0];
  auto [p0, p1, p2, p3, u] = FindWindow(points, pointCount, static_cast<float>(pointCount - 4) * pos);
  // At u = 0 this is (p0 + 4 * p1 + p2) / 6, so the curve is drawn towards p1 without having to
  // touch it.
  return (p0 + p1 * 4 + p2 + (p2 - p0) * (3 * u) + (p0 - p1 * 2 + p2) * (3 * u * u) +
          (p3 - p2 * 3 + p1 * 3 - p0) * (u * u * u)) /
         6;
}

Vector3 CalculateBezier(const Points& points, int pointCount, float pos) {
  if (pointCount <= 0) return {};
  if (pointCount < 4) return points[0];
  // At the end of the curve, FindWindow() returns the last four points with t = 0, so `t` is set to their end.
  Window window = FindWindow(points, pointCount, static_cast<float>(pointCount - 3) * pos);
  auto& [p0, p1, p2, p3, u] = window;
  if (pos >= 1) u = 1;
  Vector3 c = (p1 - p0) * 3, e = (p2 - p1) * 3 - c;
  Vector3 place = p0 + c * u + e * (u * u) + (p3 - p0 - c - e) * (u * u * u);
  return {place.x, place.y, points[0].z};
}

Vector3 GetPointOnBezierCurve(const Vector3& p0, const Vector3& p1, const Vector3& p2, float t) {
  return Lerp(Lerp(p0, p1, t), Lerp(p1, p2, t), t);
}

Vector3 GetPointOnBezierCurve(const Vector3& p0, const Vector3& p1, const Vector3& p2, const Vector3& p3, float t) {
  return Lerp(GetPointOnBezierCurve(p0, p1, p2, t), GetPointOnBezierCurve(p1, p2, p3, t), t);
}

Vector3 GetPointOnCatmullRomCurve(const Vector3& p0, const Vector3& p1, const Vector3& p2, const Vector3& p3, float t) {
  // t = 0 gives p1 and t = 1 gives p2; p0 and p3 only shape the way between them.
  return (p1 * 2 + (p2 - p0) * t + (p0 * 2 - p1 * 5 + p2 * 4 - p3) * (t * t) +
          (p1 * 3 - p0 - p2 * 3 + p3) * (t * t * t)) *
         0.5f;
}

float TweenCurve(EaseType tweenType, float from, float to, float t) {
  if (tweenType == EaseType::linear || tweenType == EaseType::clamp) return linear(from, to, t);
  if (tweenType < EaseType::linear || tweenType > EaseType::easeInOutElastic) return t;
  float part = Ease(tweenType, t);
  // Returns `to` itself at the end, because from + (to - from) can differ from it by rounding.
  return part == 1 ? to : from + (to - from) * part;
}

float linear(float start, float end, float val) { return Lerp(start, end, val); }

float clerp(float start, float end, float val) {
  // From 350 to 10 the way is -340, which becomes 20. The result then runs from 350 to 370 and is
  // not brought back below 360.
  float way = end - start;
  if (way < -180) way += 360;
  if (way > 180) way -= 360;
  return start + way * val;
}

float spring(float start, float end, float val) { return start + (end - start) * Ease(EaseType::easeSpring, val); }

float easeInQuadOpt(float start, float diff, float ratioPassed) {
  return start + diff * Ease(EaseType::easeInQuad, ratioPassed);
}
float easeOutQuadOpt(float start, float diff, float ratioPassed) {
  return start + diff * Ease(EaseType::easeOutQuad, ratioPassed);
}
float easeInOutQuadOpt(float start, float diff, float ratioPassed) {
  return start + diff * Ease(EaseType::easeInOutQuad, ratioPassed);
}

float tweenOnCurve(const Curve& curve, float start, float diff, float ratioPassed) {
  return start + diff * curve.At(ratioPassed);
}
Vector3 tweenOnCurveVector(const Curve& curve, const Vector3& start, const Vector3& diff, float ratioPassed) {
  return start + diff * curve.At(ratioPassed);
}

}  // namespace MathFunctions
