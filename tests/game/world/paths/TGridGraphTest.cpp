/*
 * Tests path finding over the grid of a town and of a room: ways round obstacles, updates after a
 * change, line checks, erosion and storing. Towns are drawn as rows of text, where '~' is a
 * blocked cell and the first row has the lowest z. Way asks a seeker for a path and returns its
 * points, while other tests look at nodes directly. Several compare a partial update with a full
 * scan, as both have to leave the graph in the same state.
 */
#include "game/world/paths/TGridGraph.h"

#include "engine/pathfinding/FunnelModifier.h"
#include "engine/pathfinding/GraphData.h"
#include "engine/pathfinding/GraphUpdate.h"
#include "engine/pathfinding/PathFinder.h"
#include "engine/pathfinding/PathSeeker.h"
#include "tests/support/game/CellsTest.h"

#include <gmock/gmock.h>

#include <random>

namespace {

using engine::Vector3;

class TownPaths : public CellsTest {
 protected:
  // Graph 1 is the town's and 2 the one added after it. The callback writes into a local variable,
  // so the path has to arrive during Pass. If an end cannot be reached, the last point is where
  // the way stops short.
  std::vector<Vector3> Way(const Vector3& from, const Vector3& to, int graphs = 1) {
    std::vector<Vector3> points;
    Make<engine::PathSeeker>("<PathSeeker/><FunnelModifier/>")
        ->StartPath(from, to, [&](const engine::Path& path) { points = path.points; }, graphs);
    Pass(0.2);
    return points;
  }
  // It is one cell wide and three deep, and stands at the origin, so it covers the cells from (0,
  // -1) to (0, 1).
  PropGrids* Wall() {
    return Make<PropGrids>(
        R"(<PropGrids dimension="1 3" gridOccupant="PathObstacle" serializedValues="true,true,true"/>)");
  }
  TGridGraph& Graph() { return *grids.GetPathGraph(true); }
};

TEST_F(TownPaths, GoRoundWhatIsPutInTheWay) {
  // The water row at z = -2 closes one end of the wall, which leaves only the way round at z = 2.
  LoadTown({"~~~~~~", "......", "......", "......", "......"});
  EXPECT_THAT(Way({-2, 0, 0}, {2, 0, 0}), testing::SizeIs(2));
  grids.SetOccupied(true, *Wall());
  std::vector<Vector3> way = Way({-2, 0, 0}, {2, 0, 0});
  EXPECT_THAT(way, testing::IsSupersetOf({Vector3(-0.95f, 0, 1.95f), Vector3(0.95f, 0, 1.95f)}));
  EXPECT_EQ(way.back(), Vector3(2, 0, 0));
}

TEST_F(TownPaths, KeepClearOfEveryCornerInACrowdedTown) {
  // A fixed seed gives the same town and trips on every run, so a failing trip number can be
  // repeated.
  std::mt19937 random(7);
  std::vector<std::string> rows(21, std::string(21, '.'));
  for (int i = 0; i < 80; ++i) rows[random() % 21][random() % 21] = '~';
  LoadTown(rows);
  auto somewhere = [&] { return NodeAt(true, random() % 21 - 10.f, random() % 21 - 10.f).position.ToWorld(); };
  for (int trip = 0; trip < 60; ++trip) {
    Vector3 from = somewhere(), to = somewhere();
    if (!NodeAt(true, from.x, from.z).Walkable() || !NodeAt(true, to.x, to.z).Walkable()) continue;
    std::vector<Vector3> way = Way(from, to);
    // A way that ends elsewhere means the target is cut off, which a random town may well do.
    if (way.back() != to) continue;
    float nearest = 1;
    for (GridPos cell : Blocked()) {
      engine::Bounds square{{static_cast<float>(cell.gridX), 0, static_cast<float>(cell.gridY)}, {0.5f, 1, 0.5f}};
      for (std::size_t i = 1; i < way.size(); ++i) {
        // Each leg is sampled at about twenty points, since a leg can pass too near a corner even
        // when both its ends are clear.
        for (float part = 0; part < 1; part += 0.05f) {
          Vector3 point = Lerp(way[i - 1], way[i], part);
          nearest = std::min(nearest, Distance(point, square.ClosestPoint(point)));
        }
      }
    }
    EXPECT_GT(nearest, 0.3f) << "trip " << trip;
  }
}

TEST_F(TownPaths, ReachLandThatOpensLaterAndStopShortOfLandThatCloses) {
  LoadTown({".....", ".....", "....."});
  PropGrids* wall = Wall();
  grids.SetOccupied(true, *wall);
  // Building the graph with the wall in place makes its later removal a true change. The wall
  // fills all three rows, and the way ends at -0.5, the near side of its cells.
  grids.CreateOutdoorPathGraph();
  EXPECT_EQ(Way({-2, 0, 0}, {2, 0, 0}).back(), Vector3(-0.5f, 0, 0));
  grids.UnsetOccupied(true, *wall);
  EXPECT_EQ(Way({-2, 0, 0}, {2, 0, 0}).back(), Vector3(2, 0, 0));
  grids.SetOccupied(true, *wall);
  EXPECT_EQ(Way({-2, 0, 0}, {2, 0, 0}).back(), Vector3(-0.5f, 0, 0));
}

// The town's graph is built row by row, but a change updates single nodes. Both must give the same nodes.
TEST_F(TownPaths, ATownsNodesAreMadeAsEachWouldBeAlone) {
  LoadTown({"..~..", "~....", "...~.", "....."});
  Graph().initialPenalty = 3;
  engine::PathFinder::Active().Scan(Graph());
  for (TGridNode& node : Graph().nodes) {
    engine::GraphPoint place = node.position;
    bool isWalkable = node.Walkable();
    EXPECT_EQ(node.penalty, 3u);
    // The node is worked out again on its own, so position and walkability were saved first to
    // compare with the row-wise result.
    Graph().UpdateNodePositionCollision(node, node.XCoordinateInGrid(), node.ZCoordinateInGrid(), true);
    EXPECT_EQ(node.position, place) << node.gridIndex;
    EXPECT_EQ(node.Walkable(), isWalkable) << node.gridIndex;
  }
}

TEST_F(TownPaths, ARoomHasItsOwnGraphAndLeavesTheTownsAlone) {
  LoadTown({"..", ".."});
  TGridNode* townNode = &Graph().nodes.front();
  // The odd penalty serves as a mark: a new scan of the town would set it back to the initial
  // penalty.
  townNode->penalty = 7;
  // The second visit shows that unloading leaves nothing behind that would shift the next room's
  // graph or its number.
  for (int visit = 0; visit < 2; ++visit) {
    LoadRoom(6, 5);
    EXPECT_EQ(grids.GetPathGraph(false)->nodes.front().position.ToWorld(), Vector3(-3.25f, 0, -2.25f));
    EXPECT_EQ(Way({-3, 0, -2}, {2, 0, 2}, 2).back(), Vector3(2, 0, 2));
    grids.UnloadIndoor();
  }
  EXPECT_EQ(Graph().nodes.front().penalty, 7u);
}

TEST_F(TownPaths, CutOneCornerButDoNotSqueezeBetweenTwo) {
  LoadTown({".~.", "~..", "..."});
  // Direction 5 here and direction 7 from (0, 0) are the two ends of one diagonal, which runs
  // between the water at (0, -1) and (-1, 0). Direction 4 from (0, 0) passes only one water cell
  // and stays open.
  EXPECT_FALSE(NodeAt(true, -1, -1).GetConnectionInternal(5));
  EXPECT_TRUE(NodeAt(true, 0, 0).GetConnectionInternal(4));
  EXPECT_FALSE(Graph().CheckConnection(NodeAt(true, 0, 0), 7));
}

TEST_F(TownPaths, ALineEndsAtTheFirstBlockedSide) {
  LoadTown({".....", ".....", "...~.", ".....", "....."});
  // The blocked cell is (1, 0), with sides at 0.5 and 1.5 in x and at -0.5 and 0.5 in z. A line
  // that starts inside it is hit at its start. Lines may begin outside the graph, and one wholly
  // outside hits nothing.
  struct {
    Vector3 from, to;
    std::optional<Vector3> hit;
  } cases[] = {{{-2, 0, 0}, {2, 0, 0}, Vector3(0.5f, 0, 0)},
               {{-9, 0, 0}, {2, 0, 0}, Vector3(0.5f, 0, 0)},
               {{1, 0, 2}, {1, 0, -2}, Vector3(1, 0, 0.5f)},
               {{1, 0, 0}, {2, 0, 2}, Vector3(1, 0, 0)},
               {{-2, 0, -2}, {0, 0, 2}, {}},
               {{0, 0, 2}, {-2, 0, -2}, {}},
               {{-2, 0, 1}, {2, 0, 1}, {}},
               {{-9, 0, 7}, {9, 0, 7}, {}}};
  for (auto& c : cases) {
    TGridGraph::LineHit hit;
    EXPECT_EQ(Graph().Linecast(c.from, c.to, nullptr, &hit), c.hit.has_value()) << &c - cases;
    if (c.hit) EXPECT_LT(Distance(hit.point, *c.hit), 1e-4f) << &c - cases;
  }
}

TEST_F(TownPaths, AnUpdateErodesAsAWholeScanWould) {
  LoadTown(std::vector<std::string>(11, "..........."));
  Graph().erodeIterations = 1;
  engine::PathFinder::Active().Scan();
  grids.GetGrid(true, 0, 0)->SetOccupant(GridOccupants::PathObstacle);
  // These bounds lie within the middle cell, but erosion also closes its neighbours, so the update
  // has to reach beyond them.
  engine::GraphUpdate update({{}, {0.2f, 1, 0.2f}});
  Graph().UpdateArea(update);
  std::vector<GridPos> updated = Blocked();
  engine::PathFinder::Active().Scan();
  EXPECT_EQ(updated, Blocked());
  // Erosion takes the border of the 11 by 11 town, 4 * 11 - 4 = 40 nodes, and around the obstacle
  // the cell itself with its four direct neighbours.
  EXPECT_THAT(updated, testing::SizeIs(40 + 5));
}

TEST_F(TownPaths, AStoredGraphFindsTheSameWayAndADamagedOneIsRefused) {
  LoadTown({".....", ".~~~.", "....."});
  engine::GraphData data;
  Graph().WriteSettings(data);
  Graph().WriteNodes(data);
  auto& copy = engine::PathFinder::Active().AddGraph(std::make_unique<TGridGraph>());
  // Reading follows the order of writing, settings before nodes, as both share one stream.
  copy.ReadSettings(data);
  copy.ReadNodes(data);
  copy.AfterLoading();
  EXPECT_EQ(Way({1, 0, -1}, {1, 0, 1}, 2), Way({1, 0, -1}, {1, 0, 1}, 1));

  engine::GraphData damaged;
  // This lone huge number has no node data behind it, so reading has to end in an exception.
  damaged.WriteInt32(1 << 30);
  EXPECT_THROW(copy.ReadNodes(damaged), std::out_of_range);
  // The path finder owns the copy, so the reference must not be used after this.
  engine::PathFinder::Active().RemoveGraph(copy);
}

}  // namespace
