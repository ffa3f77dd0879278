/*
 * Decides where furniture, carpets, hanging things and partitions may go in a room, and records on
 * the cells what has been placed. The checks walk a rectangle and stop at the first cell that
 * refuses. They reach cells through GetPlaceGridByGridPos, which answers outside the room too, or
 * through FindPlaceGrid, which returns null there. Some checks also report through a reference the
 * height at which the thing will rest.
 */
#include "game/world/grid/CellWalk.h"
#include "game/world/grid/GridSystem.h"
#include "schema/design/Building.h"

#include <algorithm>
#include <limits>

namespace {

// A thing that hangs on a wall faces away from it.
constexpr struct {
  Grid::Direction wall, facing;
} kHangingFacings[] = {{Grid::Direction::South, Grid::Direction::North},
                       {Grid::Direction::North, Grid::Direction::South},
                       {Grid::Direction::East, Grid::Direction::West},
                       {Grid::Direction::West, Grid::Direction::East}};

bool HasWallAt(const Grid& cell, Grid::Direction side) {
  return cell.TestEdgeAttribute(side, EdgeAttributes::WallMountable);
}

bool HasAnyWall(const Grid& cell) {
  return std::ranges::any_of(kHangingFacings, [&](auto& side) { return HasWallAt(cell, side.wall); });
}

bool IsRoomFloor(const Grid& cell) {
  return cell.TestGridAttribute(GridAttributes::Walkable | GridAttributes::Movable);
}

// Whether a partition stands between cells of the rectangle. Partitions stand at a cell's -x side or +z side; those on
// the rectangle's border do not matter.
bool IsCutByPartition(const Grid& cell, const GridRect& rect) {
  // In a rectangle from x = 3 to 5, a partition at the -x side of cell 3 lies on the border and is
  // ignored, while one at cell 4 cuts the rectangle.
  return (cell.x != rect.xMin && cell.TestOccupant(GridOccupants::PartitionV)) ||
         (cell.y != rect.yMax && cell.TestOccupant(GridOccupants::PartitionR));
}

}  // namespace

GridIndoorPlace* GridSystem::FindPlaceGrid(int x, int y) {
  int index = GridPosToIndex(false, x, y);
  return index >= 0 && index < std::ssize(indoorPlaceGrids_) ? &indoorPlaceGrids_[index] : nullptr;
}

GridIndoorPlace& GridSystem::GetPlaceGridByGridPos(int x, int y) {
  GridIndoorPlace* cell = FindPlaceGrid(x, y);
  // Outside the room the caller gets a spare cell, made anew for the position. What is written to
  // it reaches no cell of the room, and the next lookup outside overwrites it, so the reference
  // must not be kept across calls.
  return cell ? *cell : detachedPlace_ = GridIndoorPlace(x, y);
}

void GridSystem::SetIndoorPlaceGridAttr(const InstanceID& propId, const GridRect& placeRect, float objHeight,
                                        float targetHeight, std::int16_t placementType) {
  ForEachCell(placeRect, [&](int x, int y) {
    GetPlaceGridByGridPos(x, y).SetOccupyAttribute(propId, objHeight, targetHeight, placementType);
  });
}

void GridSystem::RemoveIndoorPlaceGridAttr(const InstanceID& propId, const GridRect& placeRect, float objHeight,
                                           float targetHeight, std::int16_t placementType) {
  ForEachCell(placeRect, [&](int x, int y) {
    GetPlaceGridByGridPos(x, y).RemoveOccupyAttribute(propId, objHeight, targetHeight, placementType);
  });
}

bool GridSystem::IsPlaceableIndoor(const GridRect& placeRect, float objHeight, float& checkHeight) {
  bool isSmall = placeRect.sizeX() == 1 && placeRect.sizeY() == 1;
  return AllCells(placeRect, [&](int x, int y) {
    // Reset for each cell, so a refusal leaves 0. A height above 0 can come from a one-cell object
    // alone, because a larger one is refused at the first table.
    checkHeight = 0;
    const GridIndoorPlace& cell = GetPlaceGridByGridPos(x, y);
    if (!IsRoomFloor(cell) || cell.currentHeight + objHeight > GridIndoorPlace::MaxGridHeight) return false;
    if (IsCutByPartition(cell, placeRect)) return false;
    bool isOnTable = false;
    for (auto& slot : cell.gridObjAttibute) {
      if (slot.placementType == FurniturePlacement::Carpet) continue;
      // The object stands on the floor, at height 0, so a hanging thing is in its way only if the
      // object reaches up to it.
      if (Hangs(slot.placementType) && !cell.IsIntersectIndex(objHeight, 0)) continue;
      if (slot.placementType != FurniturePlacement::Table || !isSmall) return false;
      isOnTable = true;
    }
    if (isOnTable) checkHeight = cell.currentHeight;
    return true;
  });
}

bool GridSystem::IsPlaceableIndoorCarpet(const GridRect& placeRect) {
  return AllCells(placeRect, [&](int x, int y) {
    const GridIndoorPlace& cell = GetPlaceGridByGridPos(x, y);
    auto isCarpet = [](auto& slot) { return slot.placementType == FurniturePlacement::Carpet; };
    // Furniture and partitions are not asked about, so a carpet can go under what already stands
    // there.
    return IsRoomFloor(cell) && std::ranges::none_of(cell.gridObjAttibute, isCarpet);
  });
}

bool GridSystem::IsPlaceableIndoorHangable(const GridRect& placeRect, float objHeight, float targetHeight,
                                           float& checkHeight) {
  return AllCells(placeRect, [&](int x, int y) {
    const GridIndoorPlace& cell = GetPlaceGridByGridPos(x, y);
    // Set before the answer is known, so the caller gets targetHeight even when another thing
    // already hangs there.
    checkHeight = IsRoomFloor(cell) ? targetHeight : 0;
    return IsRoomFloor(cell) && !cell.IsIntersectIndex(objHeight, targetHeight);
  });
}

bool GridSystem::isEdgeGird(int x, int y) { return HasAnyWall(GetPlaceGridByGridPos(x, y)); }

GridIndoorPlace* GridSystem::GetIndoorClosestEdge(int x, int y, Direction currentDir, Direction& targetDir) {
  // min_element returns the end of an empty range, which must not be dereferenced below.
  if (indoorPlaceGrids_.empty()) return nullptr;
  const Grid from(x, y);
  auto& closest = *std::ranges::min_element(indoorPlaceGrids_, {}, [&](const Grid& cell) {
    // Cells without a wall rank last. If no cell has one, the first cell is returned and targetDir
    // keeps the value it came with.
    return HasAnyWall(cell) ? GetSqrGridDistance(from, cell) : std::numeric_limits<int>::max();
  });
  bool isFound = false;
  for (auto& side : kHangingFacings) {
    // In a corner, the thing stays on the wall on which it hangs.
    if (!HasWallAt(closest, side.wall) || (isFound && side.facing != currentDir)) continue;
    targetDir = side.facing;
    isFound = true;
  }
  return &closest;
}

bool GridSystem::IsIndoorPartitionGrid(int x, int y, Direction currentDir) {
  const GridIndoorPlace* cell = FindPlaceGrid(x, y);
  if (!cell || !IsRoomFloor(*cell)) return false;
  bool isEast = currentDir == Direction::East;
  if (isEast && HasWallAt(*cell, Direction::East)) return false;
  if (!isEast && currentDir != Direction::South) return true;
  // The cell on the other side of the partition: East means the -x side, and South the +z side.
  const GridIndoorPlace& beyond = isEast ? GetPlaceGridByGridPos(x - 1, y) : GetPlaceGridByGridPos(x, y + 1);
  std::int64_t furniture = cell->IsIntersectFurniture();
  // A partition must not cut through one piece of furniture. The same nonzero ID on both cells
  // refuses it; different IDs, or none on this cell, allow it.
  return furniture == 0 || furniture != beyond.IsIntersectFurniture();
}

std::vector<GridIndoorPlace> GridSystem::FindIncludeGrids(const GridRect& rect) {
  std::vector<GridIndoorPlace> cells;
  // The cells are copied, so changes to the result do not reach the room.
  ForEachCell(rect, [&](int x, int y) { cells.push_back(GetPlaceGridByGridPos(x, y)); });
  return cells;
}
