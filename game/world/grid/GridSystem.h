#pragma once

#include "engine/thrift/OrderedMap.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/grid/GridPos.h"

class Grid;

// The cells of the town and of the room, and what stands on them. (The beginning of it.)
class GridSystem final : public ManagerBase<GridSystem> {
 public:
  void LoadOutdoor(std::int32_t mapType);
  // Nothing outside of the grid.
  Grid* GetGrid(bool isOutdoor, GridPos pos);
  bool IsWalkable(bool isOutdoor, int gridX, int gridY);

  // Fills the map with the cells around a place on which a character can stand, each with a score: the lower, the
  // better.
  void GenerateEmptinessHeatMapForCharacter(bool isOutdoor, engine::OrderedMap<GridPos, float>& heatMap, int centerX,
                                            int centerY, int radius, int optimalDist);
};
