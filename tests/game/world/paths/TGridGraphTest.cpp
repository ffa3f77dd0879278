#include "game/world/paths/TGridGraph.h"

#include "engine/pathfinding/FunnelModifier.h"
#include "engine/pathfinding/GraphData.h"
#include "engine/pathfinding/GraphUpdate.h"
#include "engine/pathfinding/PathFinder.h"
#include "engine/pathfinding/PathSeeker.h"
#include "tests/support/game/CellsTest.h"

#include <gmock/gmock.h>

namespace {

using engine::Vector3;

class TownPaths : public CellsTest {
 protected:
  std::vector<Vector3> Way(const Vector3& from, const Vector3& to, int graphs = 1) {
    std::vector<Vector3> points;
    Make<engine::PathSeeker>("<PathSeeker/><FunnelModifier/>")
        ->StartPath(from, to, [&](const engine::Path& path) { points = path.points; }, graphs);
    Pass(0.2);
    return points;
  }
  PropGrids* Wall() {
    return Make<PropGrids>(
        R"(<PropGrids dimension="1 3" gridOccupant="PathObstacle" serializedValues="true,true,true"/>)");
  }
  TGridGraph& Graph() { return *grids.GetPathGraph(true); }
};

TEST_F(TownPaths, GoRoundWhatIsPutInTheWay) {
  LoadTown({"~~~~~~", "......", "......", "......", "......"});
  EXPECT_THAT(Way({-2, 0, 0}, {2, 0, 0}), testing::SizeIs(2));
  grids.SetOccupied(true, *Wall());
  EXPECT_THAT(Way({-2, 0, 0}, {2, 0, 0}), testing::ElementsAre(Vector3(-2, 0, 0), Vector3(-0.5f, 0, 1.5f),
                                                               Vector3(0.5f, 0, 1.5f), Vector3(2, 0, 0)));
}

TEST_F(TownPaths, ReachLandThatOpensLaterAndStopShortOfLandThatCloses) {
  LoadTown({".....", ".....", "....."});
  PropGrids* wall = Wall();
  grids.SetOccupied(true, *wall);
  grids.CreateOutdoorPathGraph();
  EXPECT_EQ(Way({-2, 0, 0}, {2, 0, 0}).back(), Vector3(-0.5f, 0, 0));
  grids.UnsetOccupied(true, *wall);
  EXPECT_EQ(Way({-2, 0, 0}, {2, 0, 0}).back(), Vector3(2, 0, 0));
  grids.SetOccupied(true, *wall);
  EXPECT_EQ(Way({-2, 0, 0}, {2, 0, 0}).back(), Vector3(-0.5f, 0, 0));
}

TEST_F(TownPaths, ARoomHasItsOwnGraphAndLeavesTheTownsAlone) {
  LoadTown({"..", ".."});
  TGridNode* townNode = &Graph().nodes.front();
  townNode->penalty = 7;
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
  EXPECT_FALSE(NodeAt(true, -1, -1).GetConnectionInternal(5));
  EXPECT_TRUE(NodeAt(true, 0, 0).GetConnectionInternal(4));
  EXPECT_FALSE(Graph().CheckConnection(NodeAt(true, 0, 0), 7));
}

TEST_F(TownPaths, ALineEndsAtTheFirstBlockedSide) {
  LoadTown({".....", ".....", "...~.", ".....", "....."});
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
  engine::GraphUpdate update({{}, {0.2f, 1, 0.2f}});
  Graph().UpdateArea(update);
  std::vector<GridPos> updated = Blocked();
  engine::PathFinder::Active().Scan();
  EXPECT_EQ(updated, Blocked());
  EXPECT_THAT(updated, testing::SizeIs(40 + 5));
}

TEST_F(TownPaths, AStoredGraphFindsTheSameWayAndADamagedOneIsRefused) {
  LoadTown({".....", ".~~~.", "....."});
  engine::GraphData data;
  Graph().WriteSettings(data);
  Graph().WriteNodes(data);
  auto& copy = engine::PathFinder::Active().AddGraph(std::make_unique<TGridGraph>());
  copy.ReadSettings(data);
  copy.ReadNodes(data);
  copy.AfterLoading();
  EXPECT_EQ(Way({1, 0, -1}, {1, 0, 1}, 2), Way({1, 0, -1}, {1, 0, 1}, 1));

  engine::GraphData damaged;
  damaged.WriteInt32(1 << 30);
  EXPECT_THROW(copy.ReadNodes(damaged), std::out_of_range);
  engine::PathFinder::Active().RemoveGraph(copy);
}

}  // namespace
