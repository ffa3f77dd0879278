#pragma once

#include "engine/math/Bounds.h"
#include "engine/platform/formats/Image.h"
#include "engine/scene/Ref.h"
#include "engine/thrift/OrderedMap.h"
#include "game/data/grid/GridIndoorPlace.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/GridRect.h"
#include "game/world/grid/GridMark.h"
#include "schema/map/Forward.h"
#include "schema/wire/Forward.h"

#include <functional>
#include <memory>
#include <vector>

class PropFootprint;
class PropGrids;
class TGridGraph;
namespace engine {
class Texture;
}

// The cells of the town and of the room that the player is in: what the ground is, what stands on it, and where
// characters can walk and things can be built. It keeps the two path graphs up to date. Do not store pointers to cells.
class GridSystem final : public ManagerBase<GridSystem> {
 public:
  using Direction = Kivra::Blueprint::Direction;

  // The values in a map's material layer and in its element layer.
  enum class E_MATERIAL_TYPE { NONE, GROUND, SAND, GRASS, RIVER, SEA, CONCREATE, ALL, WATER };
  enum class E_ELEMENT_TYPE { NONE, FIRE, WATER, THUNDER, WOOD, ROCK, DARK, LIGHT };

  // Loading and looking up (GridSystem.cpp).

  // A mapType below 1 is the guild's land. Throws std::runtime_error if the map's size does not fit its data.
  void LoadOutdoor(std::int32_t mapType);
  // gridOffset and edgeOffset are the column and the row of cell (0, 0).
  void LoadIndoor(const CData::GridByteData* gridSource, engine::Vector2 gridOffset,
                  const CData::GridByteData* edgeSource, engine::Vector2 edgeOffset);
  void UnloadTown(bool) override { ClearOutdoor(); }
  void UnloadIndoor() override { ClearIndoor(); }
  void ClearOutdoor();
  void ClearIndoor();
  void CreateOutdoorPathGraph();
  void CreateIndoorPathGraph();
  TGridGraph* GetPathGraph(bool outdoor) const { return World(outdoor).pathGraph.Get(); }
  // Converts the value of a cell's side in a room's edge data.
  static EdgeAttributes ConvertEdgeAttr(int sourceAttr);

  int EstateOffsetY() const { return estateOffsetY_; }
  int Estate2OffsetY() const { return estate2OffsetY_; }

  engine::Rect GetDimension(bool outdoor) const { return World(outdoor).rect; }
  bool IsInArea(bool outdoor, int x, int y) const;
  // GridPosToIndex() returns -1 outside the area.
  int GridPosToIndex(bool outdoor, int x, int y) const {
    const Cells& cells = World(outdoor);
    std::int64_t column = std::int64_t{x} - cells.Left(), row = std::int64_t{y} - cells.Bottom();
    if (column < 0 || column >= cells.Width() || row < 0 || row >= cells.Height()) return -1;
    return static_cast<int>(column + cells.Width() * row);
  }
  void IndexToGridPos(bool outdoor, int index, int& x, int& y) const;
  int PathGridPosToIndex(bool outdoor, int px, int py) const;

  // Outside the area, returns nullptr or, with useDefault, an empty cell whose changes are lost.
  Grid* GetGridByGridPos(bool outdoor, int x, int y, bool useDefault);
  Grid* GetGrid(bool outdoor, int x, int y) { return GetGridByGridPos(outdoor, x, y, false); }
  Grid* GetGrid(bool outdoor, GridPos pos) { return GetGrid(outdoor, pos.gridX, pos.gridY); }
  GridElement GetElement(bool outdoor, int x, int y);
  // Returns the element that all cells share, or None if they differ; -1 for a rectangle without cells.
  GridElement GetElementByGridRect(bool outdoor, const GridRect& rect);
  void ForEach(bool outdoor, const std::function<void(Grid&)>& action);

  // Occupants of the cells (GridOccupancy.cpp).

  // Mark and clear the area that a thing takes. Nothing else can be built there, but paths may lead through it.
  void SetOccupied(bool outdoor, GridPos gridPos, Direction direction, const Kivra::GrSize& areaSize,
                   engine::Vector2 pivotOffset, GridOccupants occupant);
  void UnsetOccupied(bool outdoor, GridPos gridPos, Direction direction, const Kivra::GrSize& areaSize,
                     engine::Vector2 pivotOffset, GridOccupants occupant);
  void SetOccupied(bool outdoor, const GridRect& rect, GridOccupants occupant);
  void UnsetOccupied(bool outdoor, const GridRect& rect, GridOccupants occupant);
  // Mark and clear the cells that a model covers where it stands now, by its PropGrids or PropSubGrids. Paths lead
  // around them at once.
  GridMarks SetOccupied(bool outdoor, const PropFootprint& footprint);
  void UnsetOccupied(bool outdoor, const PropFootprint& footprint);
  // Clears the marks that SetOccupied() returned, even if the model has moved or is gone.
  void UnsetOccupied(bool outdoor, const GridMarks& marks);
  // Returns the quarter of a cell that lies in this direction from its centre, or all four if one offset is 0.
  static GridOccupants GetSubPathObstableByOffset(float offsetX, float offsetY);
  // Let the path graph read the cells in the box again.
  void SetUnwalkable(bool outdoor, const engine::Bounds& bounds);
  void UnsetUnwalkable(bool outdoor, const engine::Bounds& bounds);
  // Add and remove props that belong to the map. LoadOutdoor() marks their cells again.
  void AddPropFixture(PropGrids* propGrids);
  void RemovePropFixture(PropGrids* propGrids);

  // Defined here, because the path graph of a town calls it for every cell.
  bool IsWalkable(bool outdoor, int x, int y) const {
    const auto& grids = World(outdoor).grids;
    int index = GridPosToIndex(outdoor, x, y);
    return index >= 0 && index < std::ssize(grids) && grids[index].IsWalkable();
  }
  bool IsWalkableJoystick(bool outdoor, int x, int y) const { return IsWalkable(outdoor, x, y); }
  // This overload looks only at the quarter of the cell that lies in this direction from its centre. In a room, a
  // partition also blocks the half of the cell along it.
  bool IsWalkable(bool outdoor, int x, int y, float offsetX, float offsetY);
  bool IsMovable(bool outdoor, int x, int y);
  // IsPlaceable() returns whether all cells belong to the estate and are free. The first overload is for places that
  // the game suggests, and leaves out the estate's third level. It needs the design's pivotOffset: without it, an even
  // side may begin one cell off. The second overload is for places that the player chooses.
  bool IsPlaceable(bool outdoor, int x, int y, Direction direction, const Kivra::GrSize& buildArea,
                   engine::Vector2 pivotOffset);
  bool IsPlaceable(bool outdoor, const GridRect& placeRect);
  bool IsPlaceableBlock(bool outdoor, int x, int y);
  bool IsInArea(bool outdoor, int x, int y, Direction direction, const Kivra::GrSize& area) const;
  // Whether the cells are inside the area and nobody stands there.
  bool IsPlaceableOnGround(bool outdoor, int x, int y, Direction direction, const Kivra::GrSize& area) const;
  // Whether there is something to stand on below this height.
  bool CheckValidGrid(bool isOutdoor, int x, int y, float height) const;

  // Return the number of the model with which a piece of floor, water or fence joins its neighbours, and set `dir` to
  // the model's direction. (x, y) is the piece's cell with the lowest coordinates.
  int CheckNearFloorGrid(bool outdoor, int x, int y, Direction& dir, int areaSize);
  int CheckNearWaterGrid(bool outdoor, int x, int y, Direction& dir, int areaSize);
  int CheckNearFenceGrid(bool outdoor, int x, int y, Direction& dir, int areaSize);

  // Pictures of the town's cells for the edit mode, with a pixel for each cell (GridOverlays.cpp).

  void OpenOccupantTexture();
  void SetOccupantValueToTexture(int x, int y, bool value);
  // UpdateOccupantTexture() shows the cells that have changed since its last call.
  void UpdateOccupantTexture();
  void CloseOccupantTexture();
  void OpenElementTexture();
  void CloseElementTexture() { elementTexture = nullptr; }

  std::shared_ptr<engine::Texture> occupantTexture, elementTexture;

  // Furniture (GridIndoorPlacement.cpp).

  // Outside the room, returns an empty cell whose changes are lost.
  GridIndoorPlace& GetPlaceGridByGridPos(int x, int y);
  void SetIndoorPlaceGridAttr(const InstanceID& propId, const GridRect& placeRect, float objHeight, float targetHeight,
                              std::int16_t placementType);
  void RemoveIndoorPlaceGridAttr(const InstanceID& propId, const GridRect& placeRect, float objHeight,
                                 float targetHeight, std::int16_t placementType);
  // Whether the piece of furniture fits there. Sets checkHeight to the height at which it will stand or hang.
  bool IsPlaceableIndoor(const GridRect& placeRect, float objHeight, float& checkHeight);
  bool IsPlaceableIndoorCarpet(const GridRect& placeRect);
  bool IsPlaceableIndoorHangable(const GridRect& placeRect, float objHeight, float targetHeight, float& checkHeight);
  // Whether the cell has a wall on which things can hang.
  bool isEdgeGird(int x, int y);
  // Returns the nearest cell with a wall on which things can hang, and sets targetDir to the direction that a thing on
  // this wall faces. Returns nullptr if no room is loaded.
  GridIndoorPlace* GetIndoorClosestEdge(int x, int y, Direction currentDir, Direction& targetDir);
  bool IsIndoorPartitionGrid(int x, int y, Direction currentDir);
  // Adds or removes a partition at the cell's -x side (PartitionV) or +z side (PartitionR). Paths lead around it.
  void SetPartition(GridPos cell, GridOccupants side, bool stands);
  // Returns copies of the cells, row by row.
  std::vector<GridIndoorPlace> FindIncludeGrids(const GridRect& rect);

  // Searches (GridSearches.cpp).

  Grid* SearchLetterDroppableGrid(bool outdoor, int x, int y);
  // Returns the nearest walkable cell that is in another row and in another column, or nullptr.
  Grid* SearchWalkableGrid(bool outdoor, int x, int y);
  static int GetSqrGridDistance(const Grid& g1, const Grid& g2);
  bool FindEmptyOutdoorGrid(int width, int height);
  // Returns a free cell for a thing of this size. Searches from startPos towards higher x and y, then towards lower x
  // and y. Returns startPos if the thing fits nowhere.
  GridPos GetRecommendPos(GridPos startPos, int width, int height, engine::Vector2 pivotOffset);
  // Fills the map with the cells around gridPos on which a character can stand. Each cell has a score; the lowest score
  // is the best.
  void GenerateEmptinessHeatMapForCharacter(bool isOutdoor, engine::OrderedMap<GridPos, float>& heatMap,
                                            engine::Vector2 gridPos, int radius, float optimalDist);
  bool IsLineOfWalk(bool outdoor, int fromX, int fromY, int toX, int toY);

 private:
  // The cells of the town or of a room.
  struct Cells {
    int Left() const { return static_cast<int>(rect.x); }
    int Bottom() const { return static_cast<int>(rect.y); }
    int Width() const { return static_cast<int>(rect.width); }
    int Height() const { return static_cast<int>(rect.height); }
    void Clear();

    engine::Rect rect;
    std::vector<Grid> grids;  // row by row
    engine::Ref<TGridGraph> pathGraph;
  };

  Cells& World(bool outdoor) { return outdoor ? outdoor_ : indoor_; }
  const Cells& World(bool outdoor) const { return outdoor ? outdoor_ : indoor_; }
  Grid& At(bool outdoor, int x, int y) { return *GetGridByGridPos(outdoor, x, y, true); }
  GridIndoorPlace* FindPlaceGrid(int x, int y);
  bool IsAtPartition(int x, int y, float offsetX, float offsetY);

  void LoadDataFromFile(std::int32_t mapType);
  void CreatePathGraph(bool outdoor, const engine::Vector3& center);
  void Mark(bool outdoor, const GridRect& rect, GridOccupants occupant, bool set);
  void Mark(bool outdoor, const GridMarks& marks, bool set);
  bool IsFreeEstate(bool outdoor, const GridRect& rect, GridAttributes estates);
  int FloorPiece(bool outdoor, int x, int y, Direction& dir, int areaSize, GridOccupants covering);
  Grid* SearchNearest(bool outdoor, int x, int y, const std::function<bool(const Grid&)>& counts);

  Cells outdoor_, indoor_;
  std::vector<GridIndoorPlace> indoorPlaceGrids_;  // in the order of the room's cells
  std::vector<engine::Ref<PropGrids>> propFixtures_;
  bool loaded_ = false;  // the town's map has been read
  int estateOffsetY_ = 0, estate2OffsetY_ = 2;

  Grid detached_{0, 0};
  GridIndoorPlace detachedPlace_{0, 0};

  engine::Image occupantPixels_;  // empty while the texture is closed
  bool occupantDirty_ = false;
};
