#pragma once

#include "game/world/grid/PropFootprint.h"

// The footprint of a piece of furniture, four bits for each cell: one can walk on the quarters that it leaves free.
class PropSubGrids final : public PropFootprint {
 public:
  PropSubGrids() : PropFootprint(2, GridOccupants::PathObstacle) {}

  // These count cells, in halves, from the footprint's centre.
  engine::Vector2 SubGridPosToIndexPos(float x, float y) const;
  engine::Vector2 PhysicToSubGridPos(const engine::Vector3& physicPos) const;

 private:
  GridOccupants BitsAt(engine::Vector2 fromCentre) const override;
};
