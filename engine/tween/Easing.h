#pragma once

#include "engine/scene/EnumTable.h"

namespace engine {

// How a value moves from its start to its end.
enum class EaseType {
  notUsed = 0,
  linear = 1,
  easeOutQuad = 2,
  easeInQuad = 3,
  easeInOutQuad = 4,
  easeInCubic = 5,
  easeOutCubic = 6,
  easeInOutCubic = 7,
  easeInQuart = 8,
  easeOutQuart = 9,
  easeInOutQuart = 10,
  easeInQuint = 11,
  easeOutQuint = 12,
  easeInOutQuint = 13,
  easeInSine = 14,
  easeOutSine = 15,
  easeInOutSine = 16,
  easeInExpo = 17,
  easeOutExpo = 18,
  easeInOutExpo = 19,
  easeInCirc = 20,
  easeOutCirc = 21,
  easeInOutCirc = 22,
  easeInBounce = 23,
  easeOutBounce = 24,
  easeInOutBounce = 25,
  easeInBack = 26,
  easeOutBack = 27,
  easeInOutBack = 28,
  easeInElastic = 29,
  easeOutElastic = 30,
  easeInOutElastic = 31,
  easeSpring = 32,
  easeShake = 33,
  punch = 34,
  once = 35,
  clamp = 36,
  pingPong = 37,
  animationCurve = 38,  // follows the tween's own curve
};
ENUM_NAMES(EaseType, notUsed, linear, easeOutQuad, easeInQuad, easeInOutQuad, easeInCubic, easeOutCubic, easeInOutCubic,
           easeInQuart, easeOutQuart, easeInOutQuart, easeInQuint, easeOutQuint, easeInOutQuint, easeInSine,
           easeOutSine, easeInOutSine, easeInExpo, easeOutExpo, easeInOutExpo, easeInCirc, easeOutCirc, easeInOutCirc,
           easeInBounce, easeOutBounce, easeInOutBounce, easeInBack, easeOutBack, easeInOutBack, easeInElastic,
           easeOutElastic, easeInOutElastic, easeSpring, easeShake, punch, once, clamp, pingPong, animationCurve)

// Returns how much of the way is done at time `t`, which goes from 0 to 1. With some types, the result goes below 0 or
// above 1 in between. `overshoot` affects the back and elastic types, `period` only the elastic ones. Types that are no
// curves are linear.
float Ease(EaseType type, float t, float overshoot = 1, float period = 0.3f);

}  // namespace engine
