#include "game/foundation/grid/GridPos.h"

namespace {
// Half to even. The server computes the same places, so nothing may depend on the device's rounding mode.
std::int32_t Round(double value) {
  double below = std::floor(value);
  double rest = value - below;
  bool up = rest > 0.5 || (rest == 0.5 && std::fmod(below, 2) != 0);
  return static_cast<std::int32_t>(up ? below + 1 : below);
}
}  // namespace

GridPos::GridPos(engine::Vector2 logicPos) : gridX(Round(logicPos.x)), gridY(Round(logicPos.y)) {}

float GridPos::Distance(const GridPos& other) const {
  auto dx = static_cast<std::uint32_t>(gridX) - static_cast<std::uint32_t>(other.gridX);
  auto dy = static_cast<std::uint32_t>(gridY) - static_cast<std::uint32_t>(other.gridY);
  return std::sqrt(static_cast<float>(static_cast<std::int32_t>(dx * dx + dy * dy)));
}

void GridPos::Rotate(float radAngle) {
  float c = std::cos(radAngle), s = std::sin(radAngle);
  auto x = static_cast<float>(gridX), y = static_cast<float>(gridY);
  *this = GridPos(engine::Vector2{c * x - s * y, s * x + c * y});
}
