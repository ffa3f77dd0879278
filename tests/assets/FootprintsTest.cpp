/*
 * Compares the grids that models carry with the colliders of those same models. A table row's
 * model is put into an emptied scene, its footprint is read as a map from cell to marks, and a
 * sphere test on the cells around it tells where something solid stands. Rooms take another path:
 * their floor and edge data go into the shared GridSystem, which is then asked where one can walk.
 * That singleton outlasts a test, so the fixture clears it at the end.
 */
#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"
#include "game/foundation/LayerDef.h"
#include "game/world/grid/CellWalk.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/grid/IndoorEdges.h"
#include "game/world/grid/IndoorGrids.h"
#include "game/world/grid/PropGrids.h"
#include "game/world/grid/PropSubGrids.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/play/TraitPropActionPointPlay.h"
#include "game/world/play/TraitPropActionPointRest.h"
#include "schema/design/Building.h"
#include "schema/wire/Common.h"
#include "tests/assets/AssetsTest.h"

#include <map>

namespace {

class FootprintsTest : public AssetsTest {
 protected:
  // GridSystem is a singleton, so a room that one test has loaded would still be there for the
  // next.
  ~FootprintsTest() override { GridSystem::Instance().ClearIndoor(); }

  static bool IsSolidAt(int x, int y, float radius) {
    engine::Vector3 knees = MathFunctions::GetWorldPhysicPosByGridPos({x, y}, 0.5f);
    return !engine::Physics::OverlapSphere(knees, radius, LayerDef::maskForProp, engine::Triggers::Ignore).empty();
  }
  // Marks of the same cell are joined by a bitwise or, so a cell that is named twice holds the
  // bits of both. A null footprint gives an empty map, and then each solid cell counts as
  // unmarked.
  static std::map<std::pair<int, int>, GridOccupants> MarksOf(const PropFootprint* footprint) {
    std::map<std::pair<int, int>, GridOccupants> cells;
    for (auto& mark : footprint ? footprint->GetMarks() : GridMarks()) {
      auto& bits = cells[{mark.cell.gridX, mark.cell.gridY}];
      bits = bits | mark.bits;
    }
    return cells;
  }
  // Puts the model on cell (0, 0), facing that way, as the game does.
  engine::SceneObject* Place(const std::string& model, const nlohmann::json& row, Grid::Direction facing) {
    engine::Scenes::Reset();
    auto pivot = row.value("PivotOffset", nlohmann::json::object());
    auto at = MathFunctions::GetPivotPos({}, facing, {pivot.value("X", 0.f), pivot.value("Y", 0.f)});
    return showroom.Show(model, {at.x, 0, at.y}, MathFunctions::GetAngleFromDirection(facing));
  }
};

TEST_F(FootprintsTest, NoPathLeadsIntoWhatIsSolidAndEveryPlaceCanBeReached) {
  for (const char* table : {"Artifact", "Facility"}) {
    for (const auto& row : Table(table)) {
      if (row.value("Type", "") == "Fence") continue;
      SCOPED_TRACE(row.at("Exterior"));
      auto* model = Place("fielddeco:" + row.at("Exterior").get<std::string>(), row, Grid::Direction::East);
      auto marks = MarksOf(model->GetComponent<PropGrids>());
      // The rule runs one way: a solid cell has to be marked, but a marked cell may be free.
      ForEachCell({-4, 4, -4, 4}, [&](int x, int y) { EXPECT_TRUE(!IsSolidAt(x, y, 0.4f) || marks.contains({x, y})); });

      std::vector<engine::SceneObject*> approaches;
      if (auto* seat = model->GetComponent<TraitPropActionPointRest>()) {
        for (auto& place : seat->socketSets) approaches.push_back(place.sockets.at(0).frontPoint.Get());
      }
      if (auto* toy = model->GetComponent<TraitPropActionPointPlay>()) {
        for (auto& place : toy->points) approaches.push_back(place.start.Get());
      }
      for (auto* point : approaches) {
        GridPos cell = MathFunctions::GetGridPosByPhysicPos(point->Position());
        EXPECT_FALSE(marks.contains({cell.gridX, cell.gridY}));
      }
    }
  }
}

TEST_F(FootprintsTest, FurnitureBlocksAllOfTheCellsThatItStandsOn) {
  int pieces = 0;
  for (const auto& row : Table("Furniture")) {
    if (row.value("Placement", 0) != 2) continue;
    SCOPED_TRACE(row.at("Name"));
    auto* model = Place("furniture:" + row.at("Name").get<std::string>(), row, Grid::Direction::West);
    auto marks = MarksOf(model->GetComponent<PropSubGrids>());
    ForEachCell({-3, 3, -3, 3}, [&](int x, int y) {
      // This rule runs both ways. The brackets add an unmarked cell without bits, so a free cell
      // is false on both sides. The comparison is exact: a solid cell with a further bit besides
      // PathObstacle fails.
      EXPECT_EQ(IsSolidAt(x, y, 0.2f), (marks[{x, y}] == GridOccupants::PathObstacle));
    });
    pieces++;
  }
  // Without this, a table in which no row passes the filter would let the test succeed unchecked.
  EXPECT_GT(pieces, 0);
}

TEST_F(FootprintsTest, ARoomsCellsAreItsFreeFloorAndItsDoorstep) {
  for (auto [table, column] : {std::pair("House", "InteriorName"), {"Shop", "Interior"}, {"BeautyShop", "Interior"}}) {
    for (const auto& row : Table(table)) {
      if (row.value(column, "") == "") continue;
      SCOPED_TRACE(row.at(column));
      engine::Scenes::Reset();
      auto* room = showroom.Show("interior:" + row.at(column).get<std::string>());
      auto* floor = room->GetComponent<IndoorGrids>();
      auto* edges = room->GetComponent<IndoorEdges>();
      ASSERT_TRUE(floor && edges);
      GridSystem& grids = GridSystem::Instance();
      // GridSystem is handed pointers to the data of the room's components, so the room has to
      // stay in the scene while the grids are asked.
      grids.LoadIndoor(&floor->Data(), floor->offset, &edges->Data(), edges->offset);
      grids.ForEach(false, [&](Grid& cell) { EXPECT_FALSE(cell.IsWalkable() && IsSolidAt(cell.x, cell.y, 0.2f)); });
      GridPos doorstep = MathFunctions::GetGridPosByPhysicPos(engine::Scenes::FindWithTag("Warp")->Position());
      EXPECT_TRUE(grids.IsWalkable(false, doorstep.gridX, doorstep.gridY));
      EXPECT_TRUE(grids.IsWalkable(false, doorstep.gridX, doorstep.gridY - 1));
      // The row is the offset with its sign turned: an offset of -3 asks for row 3.
      EXPECT_TRUE(grids.isEdgeGird(0, static_cast<int>(-floor->offset.y)));
    }
  }
}

}  // namespace
