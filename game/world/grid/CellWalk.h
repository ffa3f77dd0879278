#pragma once

#include "game/foundation/grid/GridRect.h"

// Whether `holds` returns true for each cell of the rectangle. Goes row by row and ends at the first cell for which it
// does not.
bool AllCells(const GridRect& rect, const auto& holds) {
  for (int y = rect.yMin; y <= rect.yMax; ++y) {
    for (int x = rect.xMin; x <= rect.xMax; ++x) {
      if (!holds(x, y)) return false;
    }
  }
  return true;
}

void ForEachCell(const GridRect& rect, const auto& visit) {
  for (int y = rect.yMin; y <= rect.yMax; ++y) {
    for (int x = rect.xMin; x <= rect.xMax; ++x) visit(x, y);
  }
}
