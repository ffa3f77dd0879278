/*
 * Finds places by trying cells one after another: the nearest cell that meets a condition, a free
 * place for a building, scored places to stand on, and a straight walk. Building places are looked
 * for in the town and judged by IsPlaceable(); the other searches work in the town or in a room.
 * The searches keep no results between calls, so each answer holds only until the cells change.
 */
#include "game/world/grid/CellWalk.h"
#include "game/world/grid/GridSystem.h"
#include "schema/design/Building.h"
#include "schema/wire/Common.h"

#include <algorithm>
#include <limits>

namespace {

Kivra::GrSize SizeInCells(int width, int height) {
  Kivra::GrSize size;
  size.SetWidth(width);
  size.SetHeight(height);
  return size;
}

}  // namespace

Grid* GridSystem::SearchLetterDroppableGrid(bool outdoor, int x, int y) {
  return SearchNearest(outdoor, x, y, [](const Grid& cell) {
    return cell.TestGridAttribute(GridAttributes::Droppable) && !cell.HasOccupant();
  });
}

Grid* GridSystem::SearchWalkableGrid(bool outdoor, int x, int y) {
  return SearchNearest(outdoor, x, y,
                       [&](const Grid& cell) { return cell.IsWalkable() && cell.x != x && cell.y != y; });
}

Grid* GridSystem::SearchNearest(bool outdoor, int x, int y, const std::function<bool(const Grid&)>& counts) {
  const Grid from(x, y);
  Grid* nearest = nullptr;
  for (Grid& cell : World(outdoor).grids) {
    // The comparison is strict, so of two cells at the same distance the earlier one in the list
    // wins, which is the one in the lower row.
    if (counts(cell) && (!nearest || GetSqrGridDistance(from, cell) < GetSqrGridDistance(from, *nearest))) {
      nearest = &cell;
    }
  }
  return nearest;
}

int GridSystem::GetSqrGridDistance(const Grid& g1, const Grid& g2) {
  std::int64_t x = g1.x - g2.x, y = g1.y - g2.y;
  // The squares are added in 64 bits and then capped: a distance of 50000 columns gives
  // 2500000000, which is more than an int can hold.
  return static_cast<int>(std::min<std::int64_t>(x * x + y * y, std::numeric_limits<int>::max()));
}

bool GridSystem::FindEmptyOutdoorGrid(int width, int height) {
  Kivra::GrSize size = SizeInCells(width, height);
  engine::Vector2 end = outdoor_.rect.Max();
  // Max() lies one past the last cell, but a GridRect includes its last cell. A town from -128
  // with 256 columns ends at 128, so xMax is 127.
  GridRect area{outdoor_.Left(), static_cast<int>(end.x) - 1, outdoor_.Bottom(), static_cast<int>(end.y) - 1};
  // The pivot does not matter, because all cells are tried.
  return !AllCells(area, [&](int x, int y) { return !IsPlaceable(true, x, y, Direction::South, size, {}); });
}

GridPos GridSystem::GetRecommendPos(GridPos startPos, int width, int height, engine::Vector2 pivotOffset) {
  Kivra::GrSize size = SizeInCells(width, height);
  engine::Vector2 end = outdoor_.rect.Max();
  // x is the outer loop, so a free place far up in this column wins over a nearer one in the next
  // column.
  for (int x = startPos.gridX; x < static_cast<int>(end.x); ++x) {
    for (int y = startPos.gridY; y < static_cast<int>(end.y); ++y) {
      if (IsPlaceable(true, x, y, Direction::South, size, pivotOffset)) return {x, y};
    }
  }
  for (int x = startPos.gridX; x > outdoor_.Left(); --x) {
    for (int y = startPos.gridY; y > outdoor_.Bottom(); --y) {
      if (IsPlaceable(true, x, y, Direction::South, size, pivotOffset)) return {x, y};
    }
  }
  return startPos;
}

void GridSystem::GenerateEmptinessHeatMapForCharacter(bool isOutdoor, engine::OrderedMap<GridPos, float>& heatMap,
                                                      engine::Vector2 gridPos, int radius, float optimalDist) {
  constexpr float kPerRow = 0.2f, kPerBlockedNeighbour = 0.1f;
  int middleX = static_cast<int>(gridPos.x), middleY = static_cast<int>(gridPos.y);
  GridRect box{middleX - radius, middleX + radius, middleY - radius, middleY + radius};
  if (!isOutdoor) {
    engine::Vector2 end = indoor_.rect.Max();
    box = {std::max(box.xMin, indoor_.Left()), std::min(box.xMax, static_cast<int>(end.x) - 1),
           std::max(box.yMin, indoor_.Bottom()), std::min(box.yMax, static_cast<int>(end.y) - 1)};
  }
  ForEachCell(box, [&](int x, int y) {
    engine::Vector2 way = engine::Vector2{static_cast<float>(x), static_cast<float>(y)} - gridPos;
    // Low rows and cells near optimalDist get low scores. With radius 3 and optimalDist 2, the
    // cell two columns to the right scores 0.2 * 3 = 0.6, and the cell two rows below 0.2 * 1 =
    // 0.2.
    heatMap[{x, y}] = kPerRow * (static_cast<float>(radius) + way.y) + std::abs(way.Length() - optimalDist);
  });
  // This needs a second pass, because a blocked cell also raises the scores of neighbours that
  // come after it. Neighbours that were already removed, or lie outside the box, are not found and
  // stay out of the map.
  ForEachCell(box, [&](int x, int y) {
    const Grid* cell = GetGrid(isOutdoor, x, y);
    if (!cell) return;
    if (cell->TestGridAttribute(GridAttributes::Walkable | GridAttributes::Movable) && !cell->HasOccupant()) return;
    for (GridPos beside : {GridPos(x - 1, y), GridPos(x + 1, y), GridPos(x, y + 1), GridPos(x, y - 1)}) {
      if (float* score = heatMap.Find(beside)) *score += kPerBlockedNeighbour;
    }
    heatMap.Remove({x, y});
  });
}

bool GridSystem::IsLineOfWalk(bool outdoor, int fromX, int fromY, int toX, int toY) {
  std::int64_t columns = std::abs(toX - fromX) + 1, rows = std::abs(toY - fromY) + 1;
  // The longer side sets the number of steps, and both ends are tested. From (0, 0) to (3, 1)
  // there are 4 columns, 2 rows and 4 steps: (0, 0), (1, 0), (2, 1), (3, 1). The two cells beside
  // a diagonal step are not tested.
  std::int64_t steps = std::max(columns, rows);
  for (std::int64_t i = 0; i < steps; ++i) {
    int x = static_cast<int>(columns * i / steps), y = static_cast<int>(rows * i / steps);
    // The distances are rounded down from the start, so the way back may cross other cells: (0, 0)
    // to (2, 1) tests (1, 0), but (2, 1) to (0, 0) tests (1, 1).
    if (!IsWalkable(outdoor, toX < fromX ? fromX - x : fromX + x, toY < fromY ? fromY - y : fromY + y)) return false;
  }
  return true;
}
