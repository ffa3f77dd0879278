#pragma once

#include "game/world/grid/PropFootprint.h"

// The footprint of a piece of furniture, with four bits for each cell: characters can walk on the quarters that it
// leaves free.
class PropSubGrids final : public PropFootprint {
 public:
  PropSubGrids() : PropFootprint(2, GridOccupants::PathObstacle) {}

  // Cells are counted from the footprint's centre, in steps of a half.
  engine::Vector2 SubGridPosToIndexPos(float x, float y) const;
  engine::Vector2 PhysicToSubGridPos(const engine::Vector3& physicPos) const;

 private:
  GridOccupants BitsAt(engine::Vector2 fromCentre) const override;
};
