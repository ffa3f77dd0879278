/*
 * Holds a color as four floats and offers the arithmetic to tint, fade and blend it. The operators
 * do not limit their results, so parts outside 0 to 1 stay as they are.
 */
#pragma once

#include "engine/math/Vector.h"

#include <optional>
#include <string_view>

namespace engine {

// Red, green, blue and opacity, each from 0 to 1.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  constexpr bool operator==(const Color&) const = default;
  // Tints one color with the other: white changes nothing, and opacities multiply too, so 0.5
  // times 0.5 gives 0.25.
  constexpr Color operator*(const Color& c) const { return {r * c.r, g * c.g, b * c.b, a * c.a}; }
  constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  static constexpr Color FromBytes(int r, int g, int b, int a = 255) {
    return {static_cast<float>(r) / 255, static_cast<float>(g) / 255, static_cast<float>(b) / 255,
            static_cast<float>(a) / 255};
  }
  // Reads RRGGBB or RRGGBBAA. Returns an empty optional for anything else.
  static std::optional<Color> FromHex(std::string_view digits);
  static constexpr Color White() { return {1, 1, 1, 1}; }
  static constexpr Color Black() { return {0, 0, 0, 1}; }
  static constexpr Color Clear() { return {0, 0, 0, 0}; }
};

// `t` is clamped, so the result never goes beyond either color.
inline constexpr Color Lerp(const Color& from, const Color& to, float t) {
  t = Clamp01(t);
  return {from.r + (to.r - from.r) * t, from.g + (to.g - from.g) * t, from.b + (to.b - from.b) * t,
          from.a + (to.a - from.a) * t};
}

}  // namespace engine
