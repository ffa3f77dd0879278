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

// The cells of the town and of the room that the player is in: what they are made of, what stands on them, and so
// where one can walk and build. It keeps the two path graphs in step with them. A pointer to a cell lasts for one call.
class GridSystem final : public ManagerBase<GridSystem> {
 public:
  using Direction = Kivra::Blueprint::Direction;

  // The bytes of a map's material layer and of its element layer.
  enum class E_MATERIAL_TYPE { NONE, GROUND, SAND, GRASS, RIVER, SEA, CONCREATE, ALL, WATER };
  enum class E_ELEMENT_TYPE { NONE, FIRE, WATER, THUNDER, WOOD, ROCK, DARK, LIGHT };

  // Loading and looking up (GridSystem.cpp).

  // Below 1 is the guild's land. Throws when a layer is damaged.
  void LoadOutdoor(std::int32_t mapType);
  // An offset is the column and the row of cell (0, 0).
  void LoadIndoor(const CData::GridByteData* gridSource, engine::Vector2 gridOffset,
                  const CData::GridByteData* edgeSource, engine::Vector2 edgeOffset);
  void UnloadTown(bool) override { ClearOutdoor(); }
  void UnloadIndoor() override { ClearIndoor(); }
  void ClearOutdoor();
  void ClearIndoor();
  void CreateOutdoorPathGraph();
  void CreateIndoorPathGraph();
  TGridGraph* GetPathGraph(bool outdoor) const { return World(outdoor).pathGraph.Get(); }
  // From the value of a side in a room's edge data.
  static EdgeAttributes ConvertEdgeAttr(int sourceAttr);

  int EstateOffsetY() const { return estateOffsetY_; }
  int Estate2OffsetY() const { return estate2OffsetY_; }

  engine::Rect GetDimension(bool outdoor) const { return World(outdoor).rect; }
  bool IsInArea(bool outdoor, int x, int y) const;
  // -1 outside.
  int GridPosToIndex(bool outdoor, int x, int y) const {
    const Cells& cells = World(outdoor);
    std::int64_t column = std::int64_t{x} - cells.Left(), row = std::int64_t{y} - cells.Bottom();
    if (column < 0 || column >= cells.Width() || row < 0 || row >= cells.Height()) return -1;
    return static_cast<int>(column + cells.Width() * row);
  }
  void IndexToGridPos(bool outdoor, int index, int& x, int& y) const;
  int PathGridPosToIndex(bool outdoor, int px, int py) const;

  // Outside: nothing, or by default an empty cell whose changes are lost.
  Grid* GetGridByGridPos(bool outdoor, int x, int y, bool useDefault);
  Grid* GetGrid(bool outdoor, int x, int y) { return GetGridByGridPos(outdoor, x, y, false); }
  Grid* GetGrid(bool outdoor, GridPos pos) { return GetGrid(outdoor, pos.gridX, pos.gridY); }
  GridElement GetElement(bool outdoor, int x, int y);
  // None unless all of the cells have the same; -1 for a rectangle without cells.
  GridElement GetElementByGridRect(bool outdoor, const GridRect& rect);
  void ForEach(bool outdoor, const std::function<void(Grid&)>& action);

  // What stands on the cells (GridOccupancy.cpp).

  // The area that a thing takes from those who build. Paths do not care.
  void SetOccupied(bool outdoor, GridPos gridPos, Direction direction, const Kivra::GrSize& areaSize,
                   engine::Vector2 pivotOffset, GridOccupants occupant);
  void UnsetOccupied(bool outdoor, GridPos gridPos, Direction direction, const Kivra::GrSize& areaSize,
                     engine::Vector2 pivotOffset, GridOccupants occupant);
  void SetOccupied(bool outdoor, const GridRect& rect, GridOccupants occupant);
  void UnsetOccupied(bool outdoor, const GridRect& rect, GridOccupants occupant);
  // What a model covers where it stands now, with PropGrids or PropSubGrids. Paths follow at once.
  GridMarks SetOccupied(bool outdoor, const PropFootprint& footprint);
  void UnsetOccupied(bool outdoor, const PropFootprint& footprint);
  // Clears what SetOccupied returned, wherever the model is by now, or when it is gone.
  void UnsetOccupied(bool outdoor, const GridMarks& marks);
  // The quarter of a cell that lies that way from its centre; all four on a line through the centre.
  static GridOccupants GetSubPathObstableByOffset(float offsetX, float offsetY);
  // The path graph reads the cells of the box again.
  void SetUnwalkable(bool outdoor, const engine::Bounds& bounds);
  void UnsetUnwalkable(bool outdoor, const engine::Bounds& bounds);
  // Props of the map itself: they are marked whenever its cells are read.
  void AddPropFixture(PropGrids* propGrids);
  void RemovePropFixture(PropGrids* propGrids);

  // A path graph asks for each of a town's cells.
  bool IsWalkable(bool outdoor, int x, int y) const {
    const auto& grids = World(outdoor).grids;
    int index = GridPosToIndex(outdoor, x, y);
    return index >= 0 && index < std::ssize(grids) && grids[index].IsWalkable();
  }
  bool IsWalkableJoystick(bool outdoor, int x, int y) const { return IsWalkable(outdoor, x, y); }
  // Only the quarter counts that lies that way from the centre. In a room a partition also takes the half along it.
  bool IsWalkable(bool outdoor, int x, int y, float offsetX, float offsetY);
  bool IsMovable(bool outdoor, int x, int y);
  // Free land of the estate. The game suggests places on its first two levels only; the player may use the third.
  // A thing lies around its cell as its design's pivot says: without that, an even side may begin one cell beside it.
  bool IsPlaceable(bool outdoor, int x, int y, Direction direction, const Kivra::GrSize& buildArea,
                   engine::Vector2 pivotOffset);
  bool IsPlaceable(bool outdoor, const GridRect& placeRect);
  bool IsPlaceableBlock(bool outdoor, int x, int y);
  bool IsInArea(bool outdoor, int x, int y, Direction direction, const Kivra::GrSize& area) const;
  // Nobody stands in the way.
  bool IsPlaceableOnGround(bool outdoor, int x, int y, Direction direction, const Kivra::GrSize& area) const;
  // There is something to stand on below that height.
  bool CheckValidGrid(bool isOutdoor, int x, int y, float height) const;

  // The piece that joins its neighbours, and how it is turned; (x, y) is its cell with the lowest coordinates.
  int CheckNearFloorGrid(bool outdoor, int x, int y, Direction& dir, int areaSize);
  int CheckNearWaterGrid(bool outdoor, int x, int y, Direction& dir, int areaSize);
  int CheckNearFenceGrid(bool outdoor, int x, int y, Direction& dir, int areaSize);

  // Pictures of the town's cells for the edit mode, a pixel each (GridOverlays.cpp).

  void OpenOccupantTexture();
  void SetOccupantValueToTexture(int x, int y, bool value);
  // Shows what has changed since the last call.
  void UpdateOccupantTexture();
  void CloseOccupantTexture();
  void OpenElementTexture();
  void CloseElementTexture() { elementTexture = nullptr; }

  std::shared_ptr<engine::Texture> occupantTexture, elementTexture;

  // Furniture (GridIndoorPlacement.cpp).

  // Outside the room an empty cell whose changes are lost.
  GridIndoorPlace& GetPlaceGridByGridPos(int x, int y);
  void SetIndoorPlaceGridAttr(const InstanceID& propId, const GridRect& placeRect, float objHeight, float targetHeight,
                              std::int16_t placementType);
  void RemoveIndoorPlaceGridAttr(const InstanceID& propId, const GridRect& placeRect, float objHeight,
                                 float targetHeight, std::int16_t placementType);
  // checkHeight is the height at which the piece will stand or hang.
  bool IsPlaceableIndoor(const GridRect& placeRect, float objHeight, float& checkHeight);
  bool IsPlaceableIndoorCarpet(const GridRect& placeRect);
  bool IsPlaceableIndoorHangable(const GridRect& placeRect, float objHeight, float targetHeight, float& checkHeight);
  // Whether it has a wall on which things can hang.
  bool isEdgeGird(int x, int y);
  // The nearest such cell, and the facing of what hangs there.
  GridIndoorPlace* GetIndoorClosestEdge(int x, int y, Direction currentDir, Direction& targetDir);
  bool IsIndoorPartitionGrid(int x, int y, Direction currentDir);
  // At the cell's -x side (PartitionV) or at its +z side (PartitionR). Ways lead around it.
  void SetPartition(GridPos cell, GridOccupants side, bool stands);
  // Copies, row by row.
  std::vector<GridIndoorPlace> FindIncludeGrids(const GridRect& rect);

  // Searches (GridSearches.cpp).

  Grid* SearchLetterDroppableGrid(bool outdoor, int x, int y);
  // Never one of the same row or column.
  Grid* SearchWalkableGrid(bool outdoor, int x, int y);
  static int GetSqrGridDistance(const Grid& g1, const Grid& g2);
  bool FindEmptyOutdoorGrid(int width, int height);
  // The cell for a thing with that pivot. Looks where both coordinates are higher, then where both are lower; the start
  // when nothing fits there.
  GridPos GetRecommendPos(GridPos startPos, int width, int height, engine::Vector2 pivotOffset);
  // Fills the map with the cells around a place on which a character can stand, each with a score: the lower, the
  // better.
  void GenerateEmptinessHeatMapForCharacter(bool isOutdoor, engine::OrderedMap<GridPos, float>& heatMap,
                                            engine::Vector2 gridPos, int radius, float optimalDist);
  bool IsLineOfWalk(bool outdoor, int fromX, int fromY, int toX, int toY);

 private:
  // The town's cells, or a room's.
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
