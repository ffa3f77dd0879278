#pragma once

#include "engine/math/Vector.h"
#include "engine/tween/Easing.h"

#include <vector>

namespace engine {
class Curve;
}

// The curves along which the game moves things: over time from a start to an end value, and through points of the
// scene. More functions of this namespace are in MathFunctions.h.
namespace MathFunctions {

using engine::EaseType;
using Points = std::vector<engine::Vector3>;

// The Calculate functions use the first `pointCount` points, and `pos` tells how far along the curve the result lies.
// Without points they return the zero vector, and with too few points for a curve the first point.

// Goes straight from point to point; `pos` is the index of a point and may have a fraction. If `loop` is true, the last
// point is connected to the first.
engine::Vector3 CalculateSimpleWaypoint(const Points& points, int pointCount, float pos, bool loop);
// Here `pos` goes from 0 to 1. Only the Catmull-Rom curve goes through all points. The Bezier curve is flat: it keeps
// the z of the first point.
engine::Vector3 CalculateCatmullRomSpline(const Points& points, int pointCount, float pos);
engine::Vector3 CalculateBSpline(const Points& points, int pointCount, float pos);
engine::Vector3 CalculateBezier(const Points& points, int pointCount, float pos);

engine::Vector3 GetPointOnBezierCurve(const engine::Vector3& p0, const engine::Vector3& p1, const engine::Vector3& p2,
                                      float t);
engine::Vector3 GetPointOnBezierCurve(const engine::Vector3& p0, const engine::Vector3& p1, const engine::Vector3& p2,
                                      const engine::Vector3& p3, float t);
// Returns a point between p1 and p2.
engine::Vector3 GetPointOnCatmullRomCurve(const engine::Vector3& p0, const engine::Vector3& p1,
                                          const engine::Vector3& p2, const engine::Vector3& p3, float t);

// Returns the value that a movement between two values has at the time `t`, from 0 to 1. Returns `t` itself if
// tweenType is not a curve.
float TweenCurve(EaseType tweenType, float from, float to, float t);

// A function for each curve, called like easeInQuad(start, end, val). `overshoot` is for the "Back" curves, `period`
// for the "Elastic" ones.
template <EaseType type>
struct SingleCurve {
  float operator()(float start, float end, float val, float overshoot = 1, float period = 0.3f) const {
    float part = engine::Ease(type, val, overshoot, period);
    return part == 1 ? end : start + (end - start) * part;
  }
};
inline constexpr SingleCurve<EaseType::easeInQuad> easeInQuad;
inline constexpr SingleCurve<EaseType::easeOutQuad> easeOutQuad;
inline constexpr SingleCurve<EaseType::easeInOutQuad> easeInOutQuad;
inline constexpr SingleCurve<EaseType::easeInCubic> easeInCubic;
inline constexpr SingleCurve<EaseType::easeOutCubic> easeOutCubic;
inline constexpr SingleCurve<EaseType::easeInOutCubic> easeInOutCubic;
inline constexpr SingleCurve<EaseType::easeInQuart> easeInQuart;
inline constexpr SingleCurve<EaseType::easeOutQuart> easeOutQuart;
inline constexpr SingleCurve<EaseType::easeInOutQuart> easeInOutQuart;
inline constexpr SingleCurve<EaseType::easeInQuint> easeInQuint;
inline constexpr SingleCurve<EaseType::easeOutQuint> easeOutQuint;
inline constexpr SingleCurve<EaseType::easeInOutQuint> easeInOutQuint;
inline constexpr SingleCurve<EaseType::easeInSine> easeInSine;
inline constexpr SingleCurve<EaseType::easeOutSine> easeOutSine;
inline constexpr SingleCurve<EaseType::easeInOutSine> easeInOutSine;
inline constexpr SingleCurve<EaseType::easeInExpo> easeInExpo;
inline constexpr SingleCurve<EaseType::easeOutExpo> easeOutExpo;
inline constexpr SingleCurve<EaseType::easeInOutExpo> easeInOutExpo;
inline constexpr SingleCurve<EaseType::easeInCirc> easeInCirc;
inline constexpr SingleCurve<EaseType::easeOutCirc> easeOutCirc;
inline constexpr SingleCurve<EaseType::easeInOutCirc> easeInOutCirc;
inline constexpr SingleCurve<EaseType::easeInBounce> easeInBounce;
inline constexpr SingleCurve<EaseType::easeOutBounce> easeOutBounce;
inline constexpr SingleCurve<EaseType::easeInOutBounce> easeInOutBounce;
inline constexpr SingleCurve<EaseType::easeInBack> easeInBack;
inline constexpr SingleCurve<EaseType::easeOutBack> easeOutBack;
inline constexpr SingleCurve<EaseType::easeInOutBack> easeInOutBack;
inline constexpr SingleCurve<EaseType::easeInElastic> easeInElastic;
inline constexpr SingleCurve<EaseType::easeOutElastic> easeOutElastic;
inline constexpr SingleCurve<EaseType::easeInOutElastic> easeInOutElastic;

float linear(float start, float end, float val);
float clerp(float start, float end, float val);  // between two angles in degrees, the shorter way round
float spring(float start, float end, float val);

// These take `diff`, the difference between the end value and the start value, instead of the end value.
float easeInQuadOpt(float start, float diff, float ratioPassed);
float easeOutQuadOpt(float start, float diff, float ratioPassed);
float easeInOutQuadOpt(float start, float diff, float ratioPassed);
// These use a custom curve.
float tweenOnCurve(const engine::Curve& curve, float start, float diff, float ratioPassed);
engine::Vector3 tweenOnCurveVector(const engine::Curve& curve, const engine::Vector3& start,
                                   const engine::Vector3& diff, float ratioPassed);

}  // namespace MathFunctions
