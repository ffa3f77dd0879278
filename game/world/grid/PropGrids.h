#pragma once

#include "game/world/grid/PropFootprint.h"

// The footprint of something that stands outdoors, with a bit for each cell. An even side reaches one cell further
// towards -x or -z, unless the offset centres it.
class PropGrids final : public PropFootprint {
 public:
  PropGrids() : PropFootprint(1, GridOccupants::None) {}

  // Cells are counted from the footprint's centre.
  engine::Vector2 GridPosToIndexPos(int x, int y) const;
  engine::Vector3 GridPosToLocalPhysicPos(int x, int y) const;
  engine::Vector2 PhysicToGridPos(const engine::Vector3& physicPos) const;

 private:
  GridOccupants BitsAt(engine::Vector2) const override { return gridOccupant; }
};
