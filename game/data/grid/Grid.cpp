/*
 * Gives a cell's element its colour, and packs edge attributes into the bit mask shared by the
 * edge setter and test.
 */
#include "game/data/grid/Grid.h"

engine::Color Grid::GetElementColor() const {
  switch (gridElement) {
    case GridElement::Fire:
      return {1, 0, 0};
    case GridElement::Water:
      return {0.6f, 0.63f, 1};
    case GridElement::Thunder:
      return {0.6f, 0.88f, 0.88f};
    case GridElement::Wood:
      return {0.28f, 0.55f, 0.28f};
    case GridElement::Rock:
      return {0.66f, 0.57f, 0.34f};
    case GridElement::Dark:
      return {0.66f, 0.34f, 0.34f};
    case GridElement::Light:
      return {1, 0.94f, 0};
    default:
      return {1, 1, 1};
  }
}

// Sides 2 with both attributes give 0x22: 2 for blocked, 2 << 4 for walls. `dir` has to fit in
// four bits, or blocked sides would run into the wall bits.
std::uint32_t Grid::EdgeMask(Direction dir, EdgeAttributes attr) {
  auto sides = static_cast<std::uint32_t>(dir);
  std::uint32_t mask = 0;
  if ((attr & EdgeAttributes::Blocked) != EdgeAttributes::None) mask |= sides << ShiftForBlocked;
  if ((attr & EdgeAttributes::WallMountable) != EdgeAttributes::None) mask |= sides << ShiftForWallMountable;
  return mask;
}
