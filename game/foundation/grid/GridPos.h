#pragma once

#include "engine/math/Numbers.h"

#include <cstdint>
#include <functional>

// A cell of the town or of a room. A cell is one unit wide, and cell (0, 0) has its centre at the origin.
struct GridPos {
  std::int32_t gridX = 0, gridY = 0;

  constexpr GridPos() = default;
  constexpr GridPos(std::int32_t x, std::int32_t y) : gridX(x), gridY(y) {}
  // Returns the cell at a position on the ground. On the border of two cells, that is the one with the even coordinate.
  explicit GridPos(engine::Vector2 logicPos)
      : gridX(engine::RoundToInt(logicPos.x)), gridY(engine::RoundToInt(logicPos.y)) {}

  constexpr bool operator==(const GridPos&) const = default;
  constexpr bool Equals(const GridPos& other) const { return *this == other; }
  static constexpr std::int32_t GetHashCode(const GridPos& p) {
    return static_cast<std::int32_t>((static_cast<std::uint32_t>(p.gridY) << 16) + static_cast<std::uint32_t>(p.gridX));
  }
  float Distance(const GridPos& other) const;
  void Rotate(float radAngle);
};

template <>
struct std::hash<GridPos> {
  std::size_t operator()(const GridPos& p) const { return static_cast<std::uint32_t>(GridPos::GetHashCode(p)); }
};
