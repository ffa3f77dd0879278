#pragma once

#include "engine/math/Vector.h"

#include <cstdint>

namespace engine {

// A position in thousandths of a world unit. Paths are calculated in whole numbers, so that every device finds the same
// paths.
struct GraphPoint {
  std::int32_t x = 0, y = 0, z = 0;

  constexpr GraphPoint() = default;
  constexpr GraphPoint(std::int32_t x, std::int32_t y, std::int32_t z) : x(x), y(y), z(z) {}
  // Rounds to the nearest thousandth, and a half to the even one.
  explicit GraphPoint(const Vector3& world) : x(Round(world.x)), y(Round(world.y)), z(Round(world.z)) {}

  constexpr bool operator==(const GraphPoint&) const = default;
  Vector3 ToWorld() const {
    return {static_cast<float>(x) / 1000, static_cast<float>(y) / 1000, static_cast<float>(z) / 1000};
  }

 private:
  static std::int32_t Round(float value) {
    constexpr float kFarthest = 2e6f;  // larger values would not fit into 32 bits
    // A double as large as this has no fraction, so adding and subtracting it rounds the value. This is fast, and a
    // town has very many nodes.
    constexpr double kWhole = 0x1.8p52;
    return static_cast<std::int32_t>(static_cast<double>(Clamp(value, -kFarthest, kFarthest)) * 1000 + kWhole - kWhole);
  }
};

}  // namespace engine
