#pragma once

#include "game/data/grid/Grid.h"
#include "game/foundation/grid/GridPos.h"

#include <vector>

// The bits that a model's footprint sets on one cell.
struct GridMark {
  GridPos cell;
  GridOccupants bits;
};
using GridMarks = std::vector<GridMark>;
