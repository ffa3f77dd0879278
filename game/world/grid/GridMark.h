#pragma once

#include "game/data/grid/Grid.h"
#include "game/foundation/grid/GridPos.h"

#include <vector>

// What a model's footprint puts on a cell.
struct GridMark {
  GridPos cell;
  GridOccupants bits;
};
using GridMarks = std::vector<GridMark>;
