#include "tools/asset-packer/stand-ins/land/Map.h"

#include "engine/math/Bounds.h"
#include "engine/render/shapes/MeshBuilder.h"
#include "engine/thrift/Protocol.h"
#include "schema/map/Grid.h"
#include "tools/asset-packer/stand-ins/land/Layout.h"

#include <algorithm>
#include <cmath>

namespace standins::land {
namespace {

// The size of the map in cells. Its middle is at 0/0.
constexpr int kWidth = 192, kDepth = 136;
// Nobody can walk further south than this z. The river's banks end here, so that nobody walks around the river's spring
// while the bridge is broken.
constexpr float kSouthEnd = 55;

enum class Material : std::int8_t { Ground = 1, Sand, Grass, River, Sea };

struct Cell {
  Material material;
  bool isWalkable = false, isEstate = false, isDroppable = false;
};

// Returns the bounds of each solid thing on the ground.
std::vector<engine::Bounds> Obstacles(std::span<const Figure> fixtures) {
  std::vector<engine::Bounds> obstacles;
  for (const Figure& part : fixtures) {
    if (part.Layer != "Collision_Touchable") continue;
    engine::Bounds& bounds = obstacles.emplace_back(part.Position);
    engine::MeshData shape = engine::MeshBuilder::Read(part.Whole().Xml(), part.Name);
    for (const Vector3& corner : shape.positions) bounds.Encapsulate(part.Position + corner);
  }
  for (Vector2 lamp : kLamps) obstacles.push_back({At(lamp), {0.1f, 1, 0.1f}});
  return obstacles;
}

bool IsOnPlanks(Vector2 place) {
  Vector2 onPier = place - kPierEnd, onBridge = place - kBridge;
  return (std::abs(onPier.x) < kPierWidth / 2 && onPier.y > 0 && onPier.y < kPierLength) ||
         (std::abs(onBridge.x) < kBridgeSpan / 2 && std::abs(onBridge.y) < kBridgeWidth / 2 - 0.5f);
}

Cell CellAt(Vector2 place, std::span<const engine::Bounds> obstacles, std::span<const Vector2> keptFree) {
  if (IsOnPlanks(place)) return {Material::Ground, true};
  float water = FromWater(place);
  if (water <= kDry) return {FromLake(place) < 2 ? Material::Sea : Material::River};

  auto isBeside = [&](float room) {
    return std::ranges::any_of(obstacles, [&](const engine::Bounds& obstacle) {
      Vector3 way = At(place) - obstacle.center;
      return std::abs(way.x) < obstacle.extents.x + room && std::abs(way.z) < obstacle.extents.z + room;
    });
  };
  bool isWay = FromWays(place) < 0.25f;
  Cell cell{isWay ? Material::Ground : Sandiness(place) > 0.5f ? Material::Sand : Material::Grass};
  cell.isWalkable = IntoHills(place) < -1 && place.y <= kSouthEnd && Distance(place, kIsland) > 6 && !isBeside(0.3f);
  if (!cell.isWalkable || FromEstate(place) > -1) return cell;

  cell.isDroppable = isWay;
  cell.isEstate = !isWay && water > 3 && !isBeside(1.5f) &&
                  std::ranges::none_of(keptFree, [&](Vector2 kept) { return Distance(kept, place) < 1.5f; });
  return cell;
}

std::string BytesOf(const engine::thrift::Record& record) {
  engine::thrift::Writer writer;
  record.Write(writer);
  return std::string(writer.Bytes());
}

std::string ByteLayer(std::vector<std::int8_t> cells) {
  CData::GridByteData layer;
  layer.SetWidth(kWidth);
  layer.SetHeight(kDepth);
  layer.SetData(std::move(cells));
  return BytesOf(layer);
}

// Returns a layer with a bit for each cell, which is set if the cell has the flag. Without a flag no bit is set.
std::string BitLayer(const std::vector<Cell>& cells, bool Cell::* flag = nullptr) {
  static_assert(kWidth % 32 == 0, "Each row begins with a word of its own.");
  std::vector<std::int32_t> words(cells.size() / 32);
  for (std::size_t i = 0; i < cells.size(); i++) {
    if (flag && cells[i].*flag) words[i / 32] |= 1 << i % 32;
  }
  CData::GridBitData layer;
  layer.SetWidth(kWidth);
  layer.SetHeight(kDepth);
  layer.SetDataWidth(kWidth / 32);
  layer.SetData(std::move(words));
  return BytesOf(layer);
}

}  // namespace

std::map<std::string, std::string> MakeMapLayers(std::span<const Figure> fixtures, std::span<const Vector2> keptFree) {
  std::vector<engine::Bounds> obstacles = Obstacles(fixtures);
  std::vector<Cell> cells;
  std::vector<std::int8_t> materials;
  for (int z = -kDepth / 2; z < kDepth / 2; z++) {
    for (int x = -kWidth / 2; x < kWidth / 2; x++) {
      cells.push_back(CellAt(Vector2(x, z), obstacles, keptFree));
      materials.push_back(static_cast<std::int8_t>(cells.back().material));
    }
  }
  // "Estate2" and "Estate3" are empty because the valley has no terraces, and "Element" because no cell has an element.
  return {{"Mat", ByteLayer(std::move(materials))},
          {"Walkable", BitLayer(cells, &Cell::isWalkable)},
          {"Estate", BitLayer(cells, &Cell::isEstate)},
          {"Estate2", BitLayer(cells)},
          {"Estate3", BitLayer(cells)},
          {"Droppable", BitLayer(cells, &Cell::isDroppable)},
          {"Element", ByteLayer(std::vector<std::int8_t>(cells.size()))}};
}

}  // namespace standins::land
