#pragma once

#include "engine/math/Vector.h"
#include "engine/tween/Easing.h"

#include <vector>

namespace engine {
class Curve;
}

// The curves along which the game moves things: from a start to an end in time, and through points of the scene. Part
// of the same namespace as MathFunctions.h.
namespace MathFunctions {

using engine::EaseType;
using Points = std::vector<engine::Vector3>;

// Of the points, the first `pointCount` are used; pos says how far along them. Without points the result is the zero
// vector, and where there are too few for a curve it is the first one.

// Straight from point to point; pos counts points. With loop it goes on from the last to the first, round and round.
engine::Vector3 CalculateSimpleWaypoint(const Points& points, int pointCount, float pos, bool loop);
// Curves, with pos from 0 to 1. The first one goes through the points, the others near them; the last one is flat and
// stays at the first point's z.
engine::Vector3 CalculateCatmullRomSpline(const Points& points, int pointCount, float pos);
engine::Vector3 CalculateBSpline(const Points& points, int pointCount, float pos);
engine::Vector3 CalculateBezier(const Points& points, int pointCount, float pos);

engine::Vector3 GetPointOnBezierCurve(const engine::Vector3& p0, const engine::Vector3& p1, const engine::Vector3& p2,
                                      float t);
engine::Vector3 GetPointOnBezierCurve(const engine::Vector3& p0, const engine::Vector3& p1, const engine::Vector3& p2,
                                      const engine::Vector3& p3, float t);
// Between p1 and p2.
engine::Vector3 GetPointOnCatmullRomCurve(const engine::Vector3& p0, const engine::Vector3& p1,
                                          const engine::Vector3& p2, const engine::Vector3& p3, float t);

// The value at a part t of the way from one to the other. Types that are no curve give t.
float TweenCurve(EaseType tweenType, float from, float to, float t);

// The single curves, as in easeInQuad(start, end, val). Overshoot and period are for the back and the elastic ones.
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
float clerp(float start, float end, float val);  // between angles, the shorter way round
float spring(float start, float end, float val);

// With the way to go instead of the end.
float easeInQuadOpt(float start, float diff, float ratioPassed);
float easeOutQuadOpt(float start, float diff, float ratioPassed);
float easeInOutQuadOpt(float start, float diff, float ratioPassed);
// By a curve of one's own.
float tweenOnCurve(const engine::Curve& curve, float start, float diff, float ratioPassed);
engine::Vector3 tweenOnCurveVector(const engine::Curve& curve, const engine::Vector3& start,
                                   const engine::Vector3& diff, float ratioPassed);

}  // namespace MathFunctions
