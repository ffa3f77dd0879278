#pragma once

#include "game/data/grid/Grid.h"
#include "game/world/grid/meshes/GridMesh.h"

// What the edit mode shows of where things may stand. Each makes its mesh when it starts, so whoever spawns it sets its
// fields first.

// One level of the estate, without the land that is still wild; taken cells and elements colour it.
class RegionGrid final : public GridMesh {
 public:
  void Start() override { GenerateMesh(gridAttribute); }
  void GenerateMesh(GridAttributes attributes);

  GridAttributes gridAttribute = GridAttributes::None;
};

// The ground of a ranch.
class RanchRegionGrid final : public GridMesh {
 public:
  void Start() override { GenerateMesh(gridOccupant, gridRect); }
  void GenerateMesh(GridOccupants occupants, const GridRect& rect);

  GridOccupants gridOccupant = GridOccupants::None;
  GridRect gridRect;
};

// The floor of the room.
class IndoorRegionGrid final : public GridMesh {
 public:
  void Start() override { GenerateMesh(); }
  void GenerateMesh();
};
