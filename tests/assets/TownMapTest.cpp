/*
 * Checks the maps in the game's data against the town that is built from tables and models. Read
 * parses a map layer from the archive, and CellsOf turns a layer of bits into a set of cells
 * counted from the middle of the map, to match what CellOf gives for a place in the world. The
 * tests compare these sets with the footprints of things, with what rays and mesh corners find on
 * the ground, and with what Reached finds by walking.
 */
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/scene/TextAsset.h"
#include "engine/thrift/Protocol.h"
#include "game/data/grid/GridLayers.h"
#include "game/foundation/LayerDef.h"
#include "schema/map/Grid.h"
#include "tests/assets/TownPlan.h"

#include <cmath>
#include <map>
#include <set>

namespace {

using engine::SceneObject;
using engine::Vector3;
using Kivra::Blueprint::Direction;
using nlohmann::json;
using Cell = std::pair<int, int>;
using Cells = std::set<Cell>;

Cell CellOf(const Vector3& place) {
  GridPos cell(engine::Vector2{place.x, place.z});
  return {cell.gridX, cell.gridY};
}

class TownMapTest : public TownPlan {
 protected:
  template <class Layer>
  Layer Read(const std::string& name) const {
    auto file = showroom.Archive("gamedata").Load<engine::TextAsset>("Assets/Abs/GameData/Maps/" + name + ".bytes");
    if (!file) throw std::runtime_error(name + " is missing.");
    engine::thrift::Reader reader(*file->Bytes);
    Layer layer;
    layer.Read(reader);
    return layer;
  }
  Cells CellsOf(const std::string& name) const {
    auto layer = Read<CData::GridBitData>(name);
    Cells cells;
    for (int row = 0; row < layer.Height(); row++) {
      for (int column = 0; column < layer.Width(); column++) {
        // Layers count from a corner, the world from the middle: in a layer 200 wide, column 0
        // becomes -100 and column 100 becomes 0.
        if (GridBitDataExtensions::Get(layer, column, row))
          cells.emplace(column - layer.Width() / 2, row - layer.Height() / 2);
      }
    }
    return cells;
  }
  // Returns the open cells that can be reached from a cell in straight steps.
  static Cells Reached(Cells open, Cell from) {
    Cells reached;
    for (std::vector<Cell> next = {from}; !next.empty();) {
      auto [x, z] = next.back();
      next.pop_back();
      // The set is a copy that also records the visits: erase fails for a cell that is closed or
      // was entered before, so the loop ends although neighbours are pushed repeatedly. A closed
      // start gives an empty result.
      if (!open.erase({x, z})) continue;
      reached.emplace(x, z);
      next.insert(next.end(), {{x + 1, z}, {x - 1, z}, {x, z + 1}, {x, z - 1}});
    }
    return reached;
  }
};

TEST_F(TownMapTest, AModelStandsInTheMiddleOfItsCellsHoweverItIsTurned) {
  for (const char* table :
       {"House", "Shop", "BeautyShop", "CraftShop", "Laboratory", "Aquarium", "WareHouse", "Landmark", "FactorySkin",
        "Farm", "Tree", "Ranch", "Site", "PetHouse", "Artifact", "Facility"}) {
    for (const json& row : Table(table)) {
      for (Direction direction : {Direction::South, Direction::East, Direction::North, Direction::West}) {
        Thing thing{"", "", {7, -3}, direction, row, {}};
        GridRect cells = thing.Footprint();
        // Both bounds belong to the footprint and whole numbers are the middles of cells, so cells
        // 7 and 8 have their middle at 7.5.
        Vector3 middle = Vector3(cells.xMin + cells.xMax, 0, cells.yMin + cells.yMax) / 2;
        EXPECT_LT(Distance(thing.Place(), middle), 0.001f) << row << " " << static_cast<int>(direction);
      }
    }
  }
}

TEST_F(TownMapTest, EverythingInTheTownHasCellsOfItsOwnWhereTheGameWouldLetItStand) {
  Cells estate = CellsOf("Map01.Estate"), droppable = CellsOf("Map01.Droppable");
  SceneObject* ground = showroom.Show("world:ground01");
  std::map<Cell, std::string> owners;
  for (const char* spot : {"TownEntry", "Spots/AdvertLetter", "Spots/BrandPet", "Spots/InstallGuide"})
    owners[CellOf(ground->Find(spot)->Position())] = spot;
  const json operators = ReadJson("sandbox/world/Operators.json");
  for (const json& place : operators["NeighboursPost"]["Places"]) {
    Cell cell(place["X"], place["Y"]);
    EXPECT_TRUE(droppable.contains(cell)) << place;
    owners[cell] = "the neighbour's post";
  }
  for (const Thing& thing : Things()) {
    GridRect cells = thing.Footprint();
    for (int x = cells.xMin; x <= cells.xMax; x++) {
      for (int z = cells.yMin; z <= cells.yMax; z++) {
        SCOPED_TRACE(testing::Message() << thing.name << " at " << x << "/" << z);
        EXPECT_TRUE((thing.isDropped ? droppable : estate).contains({x, z}));
        // An earlier owner is kept, so isFree is false on an overlap and the message names who
        // stands there already. The fixed spots above were entered first and block things as well.
        auto [owner, isFree] = owners.emplace(Cell(x, z), thing.name);
        EXPECT_TRUE(isFree) << owner->second;
      }
    }
  }
}

TEST_F(TownMapTest, NothingStandsOnTheGuildsFields) {
  const Cells estate = CellsOf("MapAlliance.Estate");
  const json town = ReadJson("sandbox/world/GuildTown.json");
  for (const json& plot : town.at("FarmList")) {
    int x = plot.at("Pos").at("X"), z = plot.at("Pos").at("Y");
    // A plot's position is its highest corner cell: 5/8 covers 4 to 5 and 7 to 8. That no scenery
    // rises from the estate is what the next test checks.
    for (Cell cell : {Cell(x, z), Cell(x - 1, z), Cell(x, z - 1), Cell(x - 1, z - 1)}) {
      EXPECT_TRUE(estate.contains(cell)) << cell.first << "/" << cell.second;
    }
  }
}

TEST_F(TownMapTest, WhereOneCanWalkThereIsBareGroundAndWhereOneCanBuildNothingIsInTheWay) {
  SceneObject* scenery = showroom.Show("world:ground_deco_nft");
  for (auto [map, name] :
       {std::pair<std::string, std::string>("Map01", "ground01"), {"MapAlliance", "ground_alliance"}}) {
    SCOPED_TRACE(map);
    SceneObject* ground = showroom.Show("world:" + name);
    for (auto [x, z] : CellsOf(map + ".Walkable")) {
      // The ray falls from 39 to -1, so a collider standing over the ground is hit first and its
      // layer gives it away.
      engine::RayHit hit = engine::Physics::Raycast({Vector3(x, 39, z), {0, -1, 0}}, 40, LayerDef::maskForAllCollision);
      ASSERT_TRUE(hit) << x << "/" << z;
      ASSERT_EQ(hit.collider->object->Layer(), LayerDef::ground)
          << hit.collider->object->Name() << " " << x << "/" << z;
    }
    Cells estate = CellsOf(map + ".Estate");
    // An empty estate would let the search below pass without checking anything.
    EXPECT_GT(estate.size(), 2500u);
    for (SceneObject* land : {ground, scenery}) {
      for (auto* filter : land->GetComponentsInChildren<engine::MeshFilter>()) {
        if (filter->object->Layer() == LayerDef::water) continue;  // the water goes on below the bank
        for (const Vector3& corner : filter->mesh->Data().positions) {
          Vector3 at = filter->object->PointToWorld(corner);
          ASSERT_FALSE(std::abs(at.y) > 0.02f && estate.contains(CellOf(at)))
              << filter->object->Name() << " at " << at.x << "/" << at.z;
        }
      }
    }
    for (const char* terrace : {".Estate2", ".Estate3"}) EXPECT_TRUE(CellsOf(map + terrace).empty());
    EXPECT_EQ(Read<CData::GridByteData>(map + ".Element").Width(), Read<CData::GridByteData>(map + ".Mat").Width());
    // Removed at once, so that the rays of the next map do not hit this ground. The scenery stays
    // and is checked against both maps.
    ground->DestroyNow();
  }
}

TEST_F(TownMapTest, FromThePierOneWalksEverywhereAndToThePondOnlyOverTheBridge) {
  constexpr Cell kPier{0, -37}, kPondBank{-80, -45};
  // Reached works on a copy, so walkable is still whole when the bridge is taken out of it below.
  Cells walkable = CellsOf("Map01.Walkable"), reached = Reached(walkable, kPier);
  for (Cell cell : {Cell(0, -1), Cell(4, 52), Cell(-61, -48), Cell(52, -1), kPondBank})
    EXPECT_TRUE(reached.contains(cell)) << cell.first << "/" << cell.second;
  for (SceneObject* group : showroom.Show("world:FieldSlot_nft01")->Children()) {
    for (SceneObject* slot : group->Children())
      EXPECT_TRUE(reached.contains(CellOf(slot->Position()))) << group->Name() << "/" << slot->Name();
  }
  // These seven cells cut the way across; that the bank is then out of reach shows that no other
  // way leads there.
  for (int z = -3; z <= 3; z++) walkable.erase({-42, z});
  EXPECT_FALSE(Reached(walkable, kPier).contains(kPondBank));
}

TEST_F(TownMapTest, EachCellIsMadeOfWhatIsSeenThere) {
  // The numbers are compared with those stored in the layer, 1 for kGround up to 5 for kSea, so
  // the order matters.
  enum { kGround = 1, kSand, kGrass, kRiver, kSea };
  struct {
    int x, z, material;
  } cases[] = {{20, 0, kGround},   {0, -35, kGround},  {16, -31, kSand}, {21, 18, kGrass},
               {-44, -14, kRiver}, {-80, -54, kRiver}, {-12, -41, kSea}};
  auto layer = Read<CData::GridByteData>("Map01.Mat");
  // Adding half the size undoes the shift of CellsOf: with a width of 200, x = -44 is column 56.
  for (auto [x, z, material] : cases)
    EXPECT_EQ(GridByteDataExtensions::Get(layer, x + layer.Width() / 2, z + layer.Height() / 2), material)
        << x << "/" << z;
}

}  // namespace
