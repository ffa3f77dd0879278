/*
 * Feeds a hand-drawn map to the game's own grid loader. For a town, each layer is serialized and
 * put into an archive that stands in for the game data, from which the grids then load it; a room
 * is handed over directly. The grids are a singleton, so the destructor has to empty them for the
 * next test.
 */
#include "tests/support/game/CellsTest.h"

#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/scene/TextAsset.h"
#include "engine/thrift/Protocol.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/grid/GridLayers.h"
#include "game/world/grid/CellWalk.h"
#include "game/world/paths/TGridGraph.h"
#include "tests/support/Assets.h"

DrawnMap::DrawnMap() : archive_(EmptyAssets()) { ResourceHelper::SetArchive(E_BUNDLE_TYPE::GameData, -1, archive_); }

// The base class EngineTest is listed before DrawnMap in CellsTest, so it is still alive while the
// grids are cleared here.
DrawnMap::~DrawnMap() {
  grids.ClearIndoor();
  grids.ClearOutdoor();
  ResourceHelper::SetArchive(E_BUNDLE_TYPE::GameData, -1, nullptr);
}

void DrawnMap::PutLayer(std::string_view name, const engine::thrift::Record& layer) {
  engine::thrift::Writer writer;
  layer.Write(writer);
  archive_->Put(fmt::format("Maps/Map01.{}.bytes", name),
                std::make_shared<engine::TextAsset>(std::string(writer.Bytes())));
}

// Row 0 is y 0, and all rows must be as long as the first.
void DrawnMap::LoadTown(const std::vector<std::string>& rows) {
  const int width = static_cast<int>(rows.front().size()), height = static_cast<int>(rows.size());
  const GridRect all{0, width - 1, 0, height - 1};
  CData::GridByteData bytes;
  GridByteDataExtensions::Initialize(bytes, width, height);
  // Stored just as Initialize() leaves it, before the same object is filled with materials for the
  // next layer.
  PutLayer("Element", bytes);
  ForEachCell(all, [&](int x, int y) {
    auto material = rows[y][x] == '~' ? GridSystem::E_MATERIAL_TYPE::RIVER : GridSystem::E_MATERIAL_TYPE::GRASS;
    GridByteDataExtensions::Set(bytes, x, y, static_cast<std::uint8_t>(material));
  });
  PutLayer("Mat", bytes);
  // Each layer with the letters that set its bit. A '3', for example, is set in Walkable and
  // Estate3 but not in Estate, and a '~' is not walkable.
  constexpr std::pair<const char*, std::string_view> kBitLayers[] = {
      {"Walkable", ".e3"}, {"Estate", "e"}, {"Estate2", ""}, {"Estate3", "3"}, {"Droppable", ""}};
  for (auto& layer : kBitLayers) {
    CData::GridBitData bits;
    GridBitDataExtensions::Initialize(bits, width, height);
    ForEachCell(all, [&](int x, int y) {
      GridBitDataExtensions::Set(bits, x, y, layer.second.find(rows[y][x]) != std::string_view::npos);
    });
    PutLayer(layer.first, bits);
  }
  // Comes last because the layers must be in the archive by then.
  grids.LoadOutdoor(1);
}

void DrawnMap::LoadRoom(int width, int height) {
  CData::GridByteData floor, edges;
  GridByteDataExtensions::Initialize(floor, width, height);
  GridByteDataExtensions::Initialize(edges, width, height);
  ForEachCell({0, width - 1, 0, height - 1}, [&](int x, int y) {
    GridByteDataExtensions::Set(floor, x, y, 1);
    // The two walls are separate bits, so the corner cell, where both meet, gets 0x41.
    GridByteDataExtensions::Set(edges, x, y, (x == 0 ? 0x01 : 0) | (y == 0 ? 0x40 : 0));
  });
  // The division is done in whole numbers, so a width of 5 gives 2 and not 2.5. Floor and edges
  // share the offset, which keeps the walls on their cells.
  engine::Vector2 offset{static_cast<float>(width / 2), static_cast<float>(height / 2)};
  grids.LoadIndoor(&floor, offset, &edges, offset);
}

engine::SceneObject* CellsTest::MakeObject(const std::string& content, const engine::Vector3& position) {
  auto model = engine::Template::Read(R"(<object name="Prop">)" + content + "</object>");
  return engine::SceneObject::Instantiate(model->Root(), position, {});
}

void CellsTest::Pass(double seconds) { engine::Scenes::Run(seconds); }

TGridNode& CellsTest::NodeAt(bool outdoor, float x, float z) {
  // Needs a loaded map, since the node is used without a check.
  return static_cast<TGridNode&>(*grids.GetPathGraph(outdoor)->GetNearest({x, 0, z}).node);
}

std::vector<GridPos> CellsTest::Blocked() {
  std::vector<GridPos> cells;
  for (const TGridNode& node : grids.GetPathGraph(true)->nodes) {
    // Node positions are in thousandths of a unit, so an x of 3000 is cell 3.
    if (!node.Walkable()) cells.emplace_back(node.position.x / 1000, node.position.z / 1000);
  }
  return cells;
}
