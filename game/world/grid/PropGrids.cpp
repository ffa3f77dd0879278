/*
 * Converts between indices, positions and cells counted from the centre, for footprints with one
 * bit per cell.
 */
#include "game/world/grid/PropGrids.h"

#include "engine/scene/Declare.h"
#include "game/world/helpers/MathFunctions.h"

static const engine::Declares<PropGrids, PropFootprint> declaredPropGrids("PropGrids");

engine::Vector2 PropGrids::GridPosToIndexPos(int x, int y) const {
  // With dimension.x 3, HalfSize() is 1, so cell -1 has index 0.
  return MathFunctions::GetLogicPosByGridPos({x, y}) + HalfSize();
}

engine::Vector3 PropGrids::GridPosToLocalPhysicPos(int x, int y) const {
  return MathFunctions::GetWorldPhysicPosByLogicPos(MathFunctions::GetLogicPosByGridPos({x, y}) + offset, 0);
}

engine::Vector2 PropGrids::PhysicToGridPos(const engine::Vector3& physicPos) const {
  // The offset comes off before GridPos picks the cell, so that a fraction of a cell still counts.
  return MathFunctions::GetLogicPosByGridPos(GridPos(WayTo(physicPos) - offset));
}
