/*
 * Builds the cells of a town from map files, or those of a room from data that the caller passes,
 * and finds cells by position. Cells lie row by row in one list, and the area's rectangle turns a
 * position into an index, so the rectangle and the list must be set together. In a town, the
 * material layer creates the cells and the other layers only add to them. A room has a second list
 * for furniture with the same order. The path graph is created last, when the cells are filled.
 */
#include "game/world/grid/GridSystem.h"

#include "engine/pathfinding/PathFinder.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/TextAsset.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/grid/GridLayers.h"
#include "game/net/transport/ThriftSerializer.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/CellWalk.h"
#include "game/world/grid/IndoorEdges.h"
#include "game/world/grid/PropGrids.h"
#include "game/world/ground/Ground.h"
#include "game/world/ground/GroundDeco.h"
#include "game/world/paths/TGridGraph.h"
#include "schema/design/Building.h"
#include "schema/map/Grid.h"

#include <bit>
#include <span>
#include <stdexcept>

namespace {

// Indexed by E_MATERIAL_TYPE.
constexpr GridAttributes kMaterialAttributes[] = {GridAttributes::None,
                                                  GridAttributes::MatGround | GridAttributes::Movable,
                                                  GridAttributes::MatSand | GridAttributes::Movable,
                                                  GridAttributes::MatGrass | GridAttributes::Movable,
                                                  GridAttributes::MatRiver,
                                                  GridAttributes::MatSea,
                                                  GridAttributes::MatConcreate | GridAttributes::Movable,
                                                  GridAttributes::None,
                                                  GridAttributes::MatWater};

// Returns nullptr if the file cannot be loaded, so a map may lack a layer. Map 3 with layer "Mat"
// is read from "Maps/Map03.Mat.bytes", and map 0 from "Maps/MapAlliance.Mat.bytes".
template <class Layer>
std::shared_ptr<Layer> ReadMapLayer(std::int32_t mapType, std::string_view layer) {
  std::string map = mapType < 1 ? "Alliance" : fmt::format("{:02}", mapType);
  auto file = ResourceHelper::Load<engine::TextAsset>(E_BUNDLE_TYPE::GameData, -1,
                                                      fmt::format("Maps/Map{}.{}.bytes", map, layer));
  return file ? ProtocolSerializerFactory::Create()->Deserialize<Layer>(std::string_view(*file->Bytes)) : nullptr;
}

// Throws std::runtime_error unless the layer has a byte for each of its cells, because a Grid is created for each.
void CheckLayerSize(const CData::GridByteData& layer) {
  constexpr int kLongestSide = 0xFFFF;
  auto isSide = [](int cells) { return cells >= 0 && cells <= kLongestSide; };
  // The product needs 64 bits: 65535 by 65535 cells would be 4294836225. Data that is longer than
  // needed is accepted.
  if (isSide(layer.Width()) && isSide(layer.Height()) &&
      std::int64_t{layer.Width()} * layer.Height() <= std::ssize(layer.Data())) {
    return;
  }
  throw std::runtime_error(
      fmt::format("A map of {} by {} cells has data for {}", layer.Width(), layer.Height(), layer.Data().size()));
}

// Cells beyond the end of the layer get no element.
void SetElements(std::span<Grid> cells, std::span<const std::int8_t> layer) {
  for (std::size_t column = 0; column < std::min(cells.size(), layer.size()); ++column) {
    // Reads the byte as unsigned, so that -1 becomes 255 and fails the test below. A cell with an
    // unknown value keeps the element it has.
    auto element = static_cast<GridElement>(static_cast<std::uint8_t>(layer[column]));
    if (element <= GridElement::Light) cells[column].SetGridElement(element);
  }
}

bool EdgesFitRoom(const CData::GridByteData& cells, engine::Vector2 cellsOffset, const CData::GridByteData* edges,
                  engine::Vector2 edgesOffset) {
  if (!edges) {
    engine::LogWarning("Cannot load edge data.");
    return false;
  }
  // The offsets are floats, so they count as equal if they are less than 0.00001 apart; the limit
  // is the square of that. A room whose edges do not fit is still loaded, but without them.
  if (edges->Width() != cells.Width() || edges->Height() != cells.Height() ||
      (edgesOffset - cellsOffset).SquareLength() >= 1e-10f) {
    engine::LogWarning("Edge meta info is different from grid meta. Cannot load edge data.");
    return false;
  }
  return true;
}

// Returns the middle of `count` cells. If the number is even, the middle is the border between two cells.
float MiddleOfCells(float origin, int count) {
  // Cells have their centres at whole numbers. Four cells from -2 are -2 to 1, with the middle at
  // -0.5. Five cells from -2.5 are -2 to 2, with the middle at 0.
  return std::floor(origin + static_cast<float>(count) * 0.5f) - (count % 2 == 0 ? 0.5f : 0);
}

}  // namespace

void GridSystem::LoadOutdoor(std::int32_t mapType) {
  outdoor_.Clear();
  loaded_ = false;
  LoadDataFromFile(mapType);
  if (auto* ground = GameManager::Scene->GetGround()) ground->OnBeforeLoadingGrids();
  if (auto* scenery = GameManager::Scene->GetGroundDeco()) scenery->OnBeforeLoadingGrids();
  // The new cells do not know the map's props, so these are marked again, before the path graph is
  // scanned. Props that no longer exist are skipped.
  for (auto& fixture : propFixtures_) {
    if (fixture) SetOccupied(true, *fixture);
  }
  if (!GameManager::IsMapToolMode()) CreateOutdoorPathGraph();
}

void GridSystem::LoadDataFromFile(std::int32_t mapType) {
  auto materials = ReadMapLayer<CData::GridByteData>(mapType, "Mat");
  // Without materials the town has no cells and loaded_ stays false. The rectangle of the previous
  // map is kept.
  if (!materials) return;
  CheckLayerSize(*materials);
  auto walkable = ReadMapLayer<CData::GridBitData>(mapType, "Walkable");
  auto estate = ReadMapLayer<CData::GridBitData>(mapType, "Estate");
  auto estate2 = ReadMapLayer<CData::GridBitData>(mapType, "Estate2");
  auto estate3 = ReadMapLayer<CData::GridBitData>(mapType, "Estate3");
  auto droppable = ReadMapLayer<CData::GridBitData>(mapType, "Droppable");
  auto elements = ReadMapLayer<CData::GridByteData>(mapType, "Element");
  // If the layer is missing, the offset keeps its earlier value.
  if (estate) estateOffsetY_ = estate->EstateOffsetY();
  if (estate2) estate2OffsetY_ = estate2->EstateOffsetY();
  const std::pair<const CData::GridBitData*, GridAttributes> bitLayers[] = {
      {walkable.get(), GridAttributes::Walkable},
      {estate.get(), GridAttributes::Estate},
      {estate2.get(), GridAttributes::Estate2},
      {estate3.get(), GridAttributes::Estate3},
      {droppable.get(), GridAttributes::Droppable}};

  auto width = static_cast<float>(materials->Width()), height = static_cast<float>(materials->Height());
  // Puts the middle of the map at the origin. A width of 256 gives columns -128 to 127. A width of
  // 5 gives -2.5, which Left() cuts to -2, so the columns are -2 to 2.
  outdoor_.rect = {-width * 0.5f, -height * 0.5f, width, height};
  outdoor_.grids.reserve(materials->Data().size());
  const int left = outdoor_.Left(), bottom = outdoor_.Bottom();
  for (int row = 0; row < materials->Height(); ++row) {
    for (int x = left; std::int8_t cell : GridByteDataExtensions::GetRow(*materials, row)) {
      // Read as unsigned, a negative byte becomes a number beyond the table and gets no
      // attributes, instead of reading in front of the table.
      auto material = static_cast<std::uint8_t>(cell);
      outdoor_.grids.emplace_back(
          x++, bottom + row,
          material < std::size(kMaterialAttributes) ? kMaterialAttributes[material] : GridAttributes::None);
    }
    // These are the cells of the row just added, so an index into the span is a column of the
    // layers.
    std::span cells = std::span(outdoor_.grids).last(materials->Width());
    if (elements) SetElements(cells, GridByteDataExtensions::GetRow(*elements, row));
    for (auto [layer, attribute] : bitLayers) {
      // A word holds the bits of 32 columns. A row of 40 cells takes two words, and the column
      // test drops the 24 spare bits of the second one.
      for (int first = 0; layer && first < materials->Width(); first += 32) {
        std::uint32_t bits = GridBitDataExtensions::GetWord(*layer, first, row);
        // Each round clears the lowest bit that is set, so the loop runs once for each marked
        // cell: 1010 in binary gives columns 1 and 3.
        for (; bits; bits &= bits - 1) {
          int column = first + std::countr_zero(bits);
          if (column < materials->Width()) cells[column].SetGridAttribute(attribute);
        }
      }
    }
  }
  loaded_ = true;
}

void GridSystem::LoadIndoor(const CData::GridByteData* gridSource, engine::Vector2 gridOffset,
                            const CData::GridByteData* edgeSource, engine::Vector2 edgeOffset) {
  if (!gridSource) {
    engine::LogWarning("Cannot load grid data.");
    return;
  }
  // The size is checked before the old room is cleared, so if this throws, the old room is still
  // complete. It also stays if there is no grid data.
  CheckLayerSize(*gridSource);
  bool hasEdges = EdgesFitRoom(*gridSource, gridOffset, edgeSource, edgeOffset);
  ClearIndoor();
  // The offset is the place of cell (0, 0) in the data, so with an offset of (3, 2) the first cell
  // is (-3, -2).
  indoor_.rect = {-gridOffset.x, -gridOffset.y, static_cast<float>(gridSource->Width()),
                  static_cast<float>(gridSource->Height())};
  for (int row = 0; row < gridSource->Height(); ++row) {
    for (int column = 0; column < gridSource->Width(); ++column) {
      GridIndoorPlace cell(indoor_.Left() + column, indoor_.Bottom() + row);
      if (GridByteDataExtensions::Get(*gridSource, column, row)) {
        cell.SetGridAttribute(GridAttributes::Walkable | GridAttributes::Movable);
      }
      std::uint8_t edges = hasEdges ? GridByteDataExtensions::Get(*edgeSource, column, row) : 0;
      for (Direction side : {Direction::South, Direction::North, Direction::West, Direction::East}) {
        cell.SetEdgeAttribute(side, ConvertEdgeAttr(static_cast<int>(IndoorEdges::GetAttribute(edges, side))));
      }
      // Both lists get the cell at the same index. The move must come second, because it may empty
      // the cell.
      indoor_.grids.push_back(cell);
      indoorPlaceGrids_.push_back(std::move(cell));
    }
  }
  CreateIndoorPathGraph();
}

// Both a wall and a blocked side stop characters, but things can hang only on the wall. Any other
// value leaves the side open.
EdgeAttributes GridSystem::ConvertEdgeAttr(int sourceAttr) {
  switch (static_cast<IndoorEdges::EdgeAttr>(sourceAttr)) {
    case IndoorEdges::EdgeAttr::Wall:
      return EdgeAttributes::Blocked | EdgeAttributes::WallMountable;
    case IndoorEdges::EdgeAttr::Blocked:
      return EdgeAttributes::Blocked;
    default:
      return EdgeAttributes::None;
  }
}

void GridSystem::CreateOutdoorPathGraph() {
  CreatePathGraph(
      true, {MiddleOfCells(outdoor_.rect.x, outdoor_.Width()), 0, MiddleOfCells(outdoor_.rect.y, outdoor_.Height())});
}

void GridSystem::CreateIndoorPathGraph() {
  CreatePathGraph(false,
                  {MiddleOfCells(indoor_.rect.x, indoor_.Width()), 0, MiddleOfCells(indoor_.rect.y, indoor_.Height())});
  // The town's graph draws no debug lines while a room is loaded; ClearIndoor() turns them on
  // again.
  if (outdoor_.pathGraph) outdoor_.pathGraph->drawsDebugLines = false;
}

void GridSystem::CreatePathGraph(bool outdoor, const engine::Vector3& center) {
  auto& finder = engine::PathFinder::Active();
  // No path is searched to a place that is further than this from the nearest walkable node.
  finder.maxNearestNodeDistance = 10;
  Cells& cells = World(outdoor);
  // The finder owns the graphs, and the cells only refer to theirs. The old graph must be taken
  // out here, or the finder would keep it beside the new one.
  if (cells.pathGraph) finder.RemoveGraph(*cells.pathGraph);
  TGridGraph& graph = finder.AddGraph(std::make_unique<TGridGraph>());
  cells.pathGraph = &graph;
  // A room has four nodes for each cell, because furniture may cover a quarter of a cell.
  int nodesPerSide = outdoor ? 1 : 2;
  // A room of 6 by 4 cells gets 12 by 8 nodes with a size of 0.5, so the graph covers the same
  // area as the cells.
  graph.width = cells.Width() * nodesPerSide;
  graph.depth = cells.Height() * nodesPerSide;
  graph.nodeSize = 1 / static_cast<float>(nodesPerSide);
  graph.center = center;
  graph.isOutdoor = outdoor;
  graph.useBuiltInGridSource = true;
  graph.collision.testsObstacles = graph.collision.testsHeight = false;
  graph.UpdateSizeFromWidthDepth();
  // The scan comes last, because it works with the settings above and with cells that are already
  // filled.
  finder.Scan(graph);
}

// Leaves the rectangle as it is, so GetDimension() and IsInArea() still answer for the old area.
void GridSystem::Cells::Clear() {
  grids.clear();
  if (pathGraph) engine::PathFinder::Active().RemoveGraph(*pathGraph);
}

// Also forgets the map's props, which LoadOutdoor() keeps in order to mark them again.
void GridSystem::ClearOutdoor() {
  outdoor_.Clear();
  propFixtures_.clear();
  loaded_ = false;
}

void GridSystem::ClearIndoor() {
  indoor_.Clear();
  indoorPlaceGrids_.clear();
  if (outdoor_.pathGraph) outdoor_.pathGraph->drawsDebugLines = true;
}

bool GridSystem::IsInArea(bool outdoor, int x, int y) const {
  return World(outdoor).rect.Contains({static_cast<float>(x), static_cast<float>(y)});
}

// Reverses GridPosToIndex(). With 10 columns from -3, index 25 is column 5 of row 2, so x is 2 and
// y is Bottom() + 2. The index is not checked; an area without columns gives its corner instead of
// a division by zero.
void GridSystem::IndexToGridPos(bool outdoor, int index, int& x, int& y) const {
  const Cells& cells = World(outdoor);
  int width = cells.Width();
  x = cells.Left() + (width ? index % width : 0);
  y = cells.Bottom() + (width ? index / width : 0);
}

// In a town this is the index of the cell, with px and py counted from 0. In a room, y goes into
// the upper 16 bits and x into the lower 16. The mask is needed for negative x, whose upper bits
// would otherwise overwrite y: x = -2 and y = 2 give 0x2FFFE.
int GridSystem::PathGridPosToIndex(bool outdoor, int px, int py) const {
  if (outdoor) return px + outdoor_.Width() * py;
  return ((py + indoor_.Bottom()) << 16) | ((px + indoor_.Left()) & 0xFFFF);
}

Grid* GridSystem::GetGridByGridPos(bool outdoor, int x, int y, bool useDefault) {
  auto& grids = World(outdoor).grids;
  // A valid index is not enough, because the area is kept when its cells are cleared.
  int index = GridPosToIndex(outdoor, x, y);
  if (index >= 0 && index < std::ssize(grids)) return &grids[index];
  // All lookups outside the area share this one cell, so the next such lookup overwrites it.
  return useDefault ? &(detached_ = Grid(x, y)) : nullptr;
}

GridElement GridSystem::GetElement(bool outdoor, int x, int y) {
  return outdoor ? At(true, x, y).GetGridElement() : GridElement::None;
}

GridElement GridSystem::GetElementByGridRect(bool outdoor, const GridRect& rect) {
  if (!outdoor) return GridElement::None;
  if (rect.xMin > rect.xMax || rect.yMin > rect.yMax) return static_cast<GridElement>(-1);
  // The corner cell gives the element that the others must match. Light, Light and None give None,
  // so the caller cannot tell a mixed area from one without elements.
  GridElement first = GetElement(true, rect.xMin, rect.yMin);
  bool isShared = AllCells(rect, [&](int x, int y) { return GetElement(true, x, y) == first; });
  return isShared ? first : GridElement::None;
}

// The action may change the cells, but it must not load or clear this area, because that would
// invalidate the loop.
void GridSystem::ForEach(bool outdoor, const std::function<void(Grid&)>& action) {
  for (Grid& cell : World(outdoor).grids) action(cell);
}
