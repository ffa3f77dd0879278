/*
 * Compares rectangles of cells by their inclusive bounds, so two rectangles that share only a row
 * of edge cells intersect.
 */
#pragma once

#include "engine/math/Vector.h"

#include <cstdint>
#include <cstdlib>

// A rectangle of cells. The cells at xMin, xMax, yMin and yMax belong to it.
struct GridRect {
  std::int32_t xMin = 0, xMax = 0, yMin = 0, yMax = 0;

  constexpr bool operator==(const GridRect&) const = default;
  // The + 1 counts both edge cells: xMin 2 and xMax 4 give 3.
  std::int32_t sizeX() const { return std::abs(xMax - xMin + 1); }
  std::int32_t sizeY() const { return std::abs(yMax - yMin + 1); }
  constexpr bool IsInRect(const GridRect& rect) const {
    return xMin <= rect.xMin && rect.xMax <= xMax && yMin <= rect.yMin && rect.yMax <= yMax;
  }
  constexpr bool IsIntersect(const GridRect& rect) const {
    return rect.xMin <= xMax && xMin <= rect.xMax && rect.yMin <= yMax && yMin <= rect.yMax;
  }
  constexpr bool IsInRectPos(engine::Vector2 p) const {
    return xMin <= p.x && p.x <= xMax && yMin <= p.y && p.y <= yMax;
  }
};
