/*
 * Measures distances between cells and turns a cell around cell (0, 0), rounding to a whole cell.
 */
#include "game/foundation/grid/GridPos.h"

float GridPos::Distance(const GridPos& other) const {
  // Unsigned arithmetic wraps around, where signed overflow would be undefined.
  auto dx = static_cast<std::uint32_t>(gridX) - static_cast<std::uint32_t>(other.gridX);
  auto dy = static_cast<std::uint32_t>(gridY) - static_cast<std::uint32_t>(other.gridY);
  return std::sqrt(static_cast<float>(static_cast<std::int32_t>(dx * dx + dy * dy)));
}

// A quarter turn takes (2, 0) to (0, 2).
void GridPos::Rotate(float radAngle) {
  float c = std::cos(radAngle), s = std::sin(radAngle);
  auto x = static_cast<float>(gridX), y = static_cast<float>(gridY);
  *this = GridPos(engine::Vector2{c * x - s * y, s * x + c * y});
}
