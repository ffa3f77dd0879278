#pragma once

#include "game/data/grid/Grid.h"
#include "game/world/grid/meshes/GridMesh.h"

// Meshes with which the edit mode shows where things may stand. Each mesh is made in Start(), so set the fields right
// after spawning the object.

// Shows one level of the estate, without the land that is still wild. Taken cells and elements have their own colours.
class RegionGrid final : public GridMesh {
 public:
  void Start() override { GenerateMesh(gridAttribute); }
  void GenerateMesh(GridAttributes attributes);

  GridAttributes gridAttribute = GridAttributes::None;
};

// Shows the ground of a ranch.
class RanchRegionGrid final : public GridMesh {
 public:
  void Start() override { GenerateMesh(gridOccupant, gridRect); }
  void GenerateMesh(GridOccupants occupants, const GridRect& rect);

  GridOccupants gridOccupant = GridOccupants::None;
  GridRect gridRect;
};

// Shows the floor of the room.
class IndoorRegionGrid final : public GridMesh {
 public:
  void Start() override { GenerateMesh(); }
  void GenerateMesh();
};
