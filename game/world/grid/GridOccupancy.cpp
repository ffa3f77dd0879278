/*
 * Keeps the marks of what stands on the cells and answers from them where one may walk or build. A
 * rectangle is marked with one occupant and shown in the occupant texture if there is one. A
 * footprint brings its own list of marks, and setting or clearing it also updates the path graph
 * around those cells, as does a partition. Walking depends on the quarter of the cell, whereas
 * building asks for whole free cells. Floor, water and fence pieces are chosen by turning the
 * marked neighbours into an index for a table.
 */
#include "engine/pathfinding/GraphUpdate.h"
#include "engine/pathfinding/PathFinder.h"
#include "engine/physics/Physics.h"
#include "game/core/GameManager.h"
#include "game/data/grid/GridTiles.h"
#include "game/foundation/LayerDef.h"
#include "game/world/grid/CellWalk.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/grid/PropGrids.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/paths/TGridGraph.h"

#include <algorithm>

namespace {

GridRect CellsAround(int x, int y, GridSystem::Direction direction, const Kivra::GrSize& size,
                     engine::Vector2 pivotOffset = {}) {
  return MathFunctions::GetGridRectBySize({x, y}, direction, size, pivotOffset);
}

// Returns a box around all path nodes of the cells. In a room, each cell has four nodes.
engine::Bounds BoxOfNodes(const GridMarks& marks) {
  // Starts as a point at the first cell, so the list must not be empty. Mark tests for that, and
  // SetPartition passes one mark.
  engine::Bounds box{MathFunctions::GetWorldPhysicPosByGridPos(marks.front().cell, 0.5f), {}};
  for (auto& mark : marks) box.Encapsulate(MathFunctions::GetWorldPhysicPosByGridPos(mark.cell, 0.5f));
  // The box so far ends at the middles of the outer cells, and the nodes lie around those. Extents
  // are half sizes, so one cell with its middle at x = 3 gives 2.75 to 3.25.
  box.extents += {0.25f, 0.5f, 0.25f};
  return box;
}

engine::GraphUpdate RereadingOf(const engine::Bounds& bounds) {
  engine::GraphUpdate update(bounds);
  update.updateErosion = false;
  return update;
}

}  // namespace

// The direction and the pivot decide which cells are covered, so UnsetOccupied needs the same
// arguments to clear the same cells.
void GridSystem::SetOccupied(bool outdoor, GridPos gridPos, Direction direction, const Kivra::GrSize& areaSize,
                             engine::Vector2 pivotOffset, GridOccupants occupant) {
  SetOccupied(outdoor, MathFunctions::GetGridRectBySize(gridPos, direction, areaSize, pivotOffset), occupant);
}

void GridSystem::UnsetOccupied(bool outdoor, GridPos gridPos, Direction direction, const Kivra::GrSize& areaSize,
                               engine::Vector2 pivotOffset, GridOccupants occupant) {
  UnsetOccupied(outdoor, MathFunctions::GetGridRectBySize(gridPos, direction, areaSize, pivotOffset), occupant);
}

void GridSystem::SetOccupied(bool outdoor, const GridRect& rect, GridOccupants occupant) {
  Mark(outdoor, rect, occupant, true);
}

void GridSystem::UnsetOccupied(bool outdoor, const GridRect& rect, GridOccupants occupant) {
  Mark(outdoor, rect, occupant, false);
}

void GridSystem::Mark(bool outdoor, const GridRect& rect, GridOccupants occupant, bool set) {
  ForEachCell(rect, [&](int x, int y) {
    Grid& cell = At(outdoor, x, y);
    set ? cell.SetOccupant(occupant) : cell.UnsetOccupant(occupant);
    // Writes what the cell now holds and not `set`: a cell that loses its fence but keeps another
    // occupant still shows as occupied.
    if (occupantTexture) SetOccupantValueToTexture(x, y, cell.HasOccupant());
  });
  if (occupantTexture) occupantDirty_ = true;
}

GridMarks GridSystem::SetOccupied(bool outdoor, const PropFootprint& footprint) {
  // Before the grid is loaded nothing is marked, and the empty list tells the caller that there is
  // nothing to clear later.
  if (!loaded_) return {};
  GridMarks marks = footprint.GetMarks();
  Mark(outdoor, marks, true);
  return marks;
}

void GridSystem::UnsetOccupied(bool outdoor, const PropFootprint& footprint) {
  // Works out the marks anew, so the footprint must not have changed since it was set. A caller
  // that kept the marks from SetOccupied can pass those instead.
  UnsetOccupied(outdoor, footprint.GetMarks());
}

void GridSystem::UnsetOccupied(bool outdoor, const GridMarks& marks) {
  if (loaded_) Mark(outdoor, marks, false);
}

void GridSystem::Mark(bool outdoor, const GridMarks& marks, bool set) {
  for (auto& mark : marks) {
    // Marks that fall outside the grid are skipped.
    if (Grid* cell = GetGrid(outdoor, mark.cell)) set ? cell->SetOccupant(mark.bits) : cell->UnsetOccupant(mark.bits);
  }
  // The path graph comes after the bits, so an update that reads the cells finds the new ones. An
  // empty list has to stop here, because BoxOfNodes reads its first mark. In the map tool the bits
  // change but the graph does not.
  if (marks.empty() || GameManager::IsMapToolMode()) return;
  set ? SetUnwalkable(outdoor, BoxOfNodes(marks)) : UnsetUnwalkable(outdoor, BoxOfNodes(marks));
}

GridOccupants GridSystem::GetSubPathObstableByOffset(float offsetX, float offsetY) {
  // An offset of 0 on either axis lies in no quarter and is tested against the mark for the whole
  // cell. Otherwise the signs choose the quarter: (-0.25, 0.25) gives PathObstacle_0 and (0.25,
  // -0.25) gives PathObstacle_3.
  if (offsetX == 0 || offsetY == 0) return GridOccupants::PathObstacle;
  if (offsetY > 0) return offsetX < 0 ? GridOccupants::PathObstacle_0 : GridOccupants::PathObstacle_1;
  return offsetX < 0 ? GridOccupants::PathObstacle_2 : GridOccupants::PathObstacle_3;
}

void GridSystem::SetUnwalkable(bool outdoor, const engine::Bounds& bounds) {
  auto update = RereadingOf(bounds);
  auto& tags = engine::PathFinder::Active().tagNames;
  for (std::uint32_t tag = 0; tag < tags.size(); ++tag) {
    // The tag is found by its name, so its place in the list may change. Without a tag of that
    // name, setTag keeps its default.
    if (tags[tag] == "Obstacle") update.setTag = tag;
  }
  if (auto* graph = GetPathGraph(outdoor)) graph->UpdateArea(update);
}

void GridSystem::UnsetUnwalkable(bool outdoor, const engine::Bounds& bounds) {
  auto update = RereadingOf(bounds);
  update.setWalkability = true;
  if (auto* graph = GetPathGraph(outdoor)) graph->UpdateArea(update);
}

void GridSystem::AddPropFixture(PropGrids* propGrids) {
  // A fixture is held once, however often it is added.
  if (std::find(propFixtures_.begin(), propFixtures_.end(), propGrids) == propFixtures_.end()) {
    propFixtures_.emplace_back(propGrids);
  }
}

void GridSystem::RemovePropFixture(PropGrids* propGrids) {
  // Also sweeps out entries whose object no longer exists.
  std::erase_if(propFixtures_, [&](auto& fixture) { return !fixture || fixture == propGrids; });
}

bool GridSystem::IsWalkable(bool outdoor, int x, int y, float offsetX, float offsetY) {
  const Grid& cell = At(outdoor, x, y);
  // The quarter must be free of obstacles, and in a room no partition may stand at that point.
  // Outdoors, partitions are not looked at.
  return cell.TestGridAttribute(GridAttributes::Walkable) &&
         !cell.TestOccupant(GetSubPathObstableByOffset(offsetX, offsetY)) &&
         (outdoor || !IsAtPartition(x, y, offsetX, offsetY));
}

void GridSystem::SetPartition(GridPos cell, GridOccupants side, bool stands) {
  GridIndoorPlace* place = FindPlaceGrid(cell.gridX, cell.gridY);
  // Asking for the state that already holds changes nothing and spares the graph an update.
  if (!place || place->TestOccupant(side) == stands) return;
  stands ? place->SetOccupant(side) : place->UnsetOccupant(side);
  SetUnwalkable(false, BoxOfNodes({{cell, side}}));
}

// Whether a partition blocks this point of the cell. A partition blocks the half of the cell along it.
bool GridSystem::IsAtPartition(int x, int y, float offsetX, float offsetY) {
  // With PartitionV on the cell, an offset of -0.25 in x is blocked, while -0.1 and 0.25 are not.
  constexpr float kMiddle = 0.1f;  // a character in the middle of the cell is not blocked
  const GridIndoorPlace* cell = FindPlaceGrid(x, y);
  return cell && ((offsetX < -kMiddle && cell->TestOccupant(GridOccupants::PartitionV)) ||
                  (offsetY > kMiddle && cell->TestOccupant(GridOccupants::PartitionR)));
}

bool GridSystem::IsMovable(bool outdoor, int x, int y) {
  return At(outdoor, x, y).TestGridAttribute(GridAttributes::Movable);
}

bool GridSystem::IsPlaceable(bool outdoor, int x, int y, Direction direction, const Kivra::GrSize& buildArea,
                             engine::Vector2 pivotOffset) {
  return IsFreeEstate(outdoor, CellsAround(x, y, direction, buildArea, pivotOffset),
                      GridAttributes::Estate | GridAttributes::Estate2);
}

// Estate3 counts here but not in the overload that takes a position and a size, so the two can
// differ for the same cells.
bool GridSystem::IsPlaceable(bool outdoor, const GridRect& placeRect) {
  return IsFreeEstate(outdoor, placeRect, GridAttributes::Estate | GridAttributes::Estate2 | GridAttributes::Estate3);
}

bool GridSystem::IsFreeEstate(bool outdoor, const GridRect& rect, GridAttributes estates) {
  return AllCells(rect, [&](int x, int y) {
    // In a room there is no estate: the cell stays null and the rectangle is refused. Outdoors, a
    // cell beyond the grid refuses it in the same way.
    const Grid* cell = outdoor ? GetGrid(true, x, y) : nullptr;
    return cell && cell->TestGridAttribute(estates) && !cell->HasOccupant();
  });
}

bool GridSystem::IsPlaceableBlock(bool outdoor, int x, int y) {
  return outdoor && At(true, x, y).TestOccupant(GridOccupants::Block);
}

bool GridSystem::IsInArea(bool outdoor, int x, int y, Direction direction, const Kivra::GrSize& area) const {
  return AllCells(CellsAround(x, y, direction, area),
                  [&](int cellX, int cellY) { return IsInArea(outdoor, cellX, cellY); });
}

bool GridSystem::IsPlaceableOnGround(bool outdoor, int x, int y, Direction direction, const Kivra::GrSize& area) const {
  return AllCells(CellsAround(x, y, direction, area), [&](int cellX, int cellY) {
    return IsInArea(outdoor, cellX, cellY) && SceneHelper::IsOnTheGround(outdoor, cellX, cellY, direction, area);
  });
}

bool GridSystem::CheckValidGrid(bool /*isOutdoor*/, int x, int y, float height) const {
  // The ray starts at `height` and points down. For a height of 2 it is 7 long, so it also finds
  // ground up to 5 below zero.
  engine::Ray down{MathFunctions::GetWorldPhysicPosByGridPos({x, y}, height), -engine::Vector3::Up()};
  return static_cast<bool>(engine::Physics::Raycast(down, height + 5, LayerDef::maskForAllCollision));
}

int GridSystem::CheckNearFloorGrid(bool outdoor, int x, int y, Direction& dir, int areaSize) {
  return FloorPiece(outdoor, x, y, dir, areaSize, GridOccupants::FloorTile);
}

int GridSystem::CheckNearWaterGrid(bool outdoor, int x, int y, Direction& dir, int areaSize) {
  return FloorPiece(outdoor, x, y, dir, areaSize, GridOccupants::WaterWay);
}

int GridSystem::FloorPiece(bool outdoor, int x, int y, Direction& dir, int areaSize, GridOccupants covering) {
  auto has = [&](int dx, int dy) { return At(outdoor, x + dx, y + dy).TestOccupant(covering); };
  // One cell is sampled on each side, counted from the tile's lowest corner. A tile of size 2 at
  // (4, 4) looks at x = 3 and x = 6 in row 4, and at y = 3 and y = 6 in column 4.
  bool below = has(0, -1), above = has(0, areaSize), right = has(areaSize, 0), left = has(-1, 0);
  // A tile that touches this one only at a corner does not count as a neighbour.
  const bool neighbours[] = {
      has(areaSize, -1) && (below || right),       below, has(-1, -1) && (below || left),      right, left,
      has(areaSize, areaSize) && (above || right), above, has(-1, areaSize) && (above || left)};
  // Each neighbour gives one bit, in the order of the array, so the order must match the table of
  // 256 pieces. Right is 8, above is 64 and the corner between them 32: with all three the key is
  // 104, without the corner 72. A corner with neither side next to it adds nothing.
  std::size_t key = 0;
  for (std::size_t bit = 0; bit < std::size(neighbours); ++bit) key |= std::size_t{neighbours[bit]} << bit;
  const GridFloorAttr& piece = GridFloor::FloorAttrList()[key];
  // The piece comes back in two parts, its number as the result and its direction through `dir`.
  dir = piece.selectedDir;
  return piece.selectedNo;
}

int GridSystem::CheckNearFenceGrid(bool outdoor, int x, int y, Direction& dir, int /*areaSize*/) {
  auto has = [&](int dx, int dy) {
    // The test becomes 0 or 1, so that it can be shifted into its place in the index.
    return std::size_t{At(outdoor, x + dx, y + dy).TestOccupant(GridOccupants::Fence)};
  };
  // Below counts 1, right 2, left 4 and above 8, so a fence between a left and a right neighbour
  // takes entry 6. Corners are not asked about, and 16 entries cover all cases.
  const GridFenceAttr& piece =
      GridFence::FenceAttrList()[has(0, -1) | has(1, 0) << 1 | has(-1, 0) << 2 | has(0, 1) << 3];
  dir = piece.selectedDir;
  return piece.selectedNo;
}
