/*
 * Does the conversions for footprints with two bits along each side of a cell, and picks the
 * occupant bits of a quarter.
 */
#include "game/world/grid/PropSubGrids.h"

#include "engine/scene/Declare.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"

static const engine::Declares<PropSubGrids, PropFootprint> declaredPropSubGrids("PropSubGrids");

engine::Vector2 PropSubGrids::SubGridPosToIndexPos(float x, float y) const {
  // Doubling turns half steps into whole bits, and half the width in bits equals the dimension:
  // with dimension.x 3, x = -1.5 gives -3 + 3 = 0.
  return MathFunctions::GetLogicPosByGridPos(GridPos(engine::Vector2{x, y} * 2)) +
         engine::Vector2{std::trunc(dimension.x), std::trunc(dimension.y)};
}

engine::Vector2 PropSubGrids::PhysicToSubGridPos(const engine::Vector3& physicPos) const {
  return MathFunctions::GetLogicPosByGridPos(GridPos(WayTo(physicPos) * 2 - offset)) * 0.5f;
}

GridOccupants PropSubGrids::BitsAt(engine::Vector2 fromCentre) const {
  // With another occupant, GetMarks() drops every bit and the piece marks nothing.
  if (gridOccupant != GridOccupants::PathObstacle) return GridOccupants::None;
  return GridSystem::GetSubPathObstableByOffset(fromCentre.x, fromCentre.y);
}
