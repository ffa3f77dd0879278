/*
 * Checks path searches on small maps drawn as text, where a letter's column is x and its row is z.
 * Draw adds such a map to the one active PathFinder and scans it. Walk then puts a question to the
 * seeker, runs the scene until the callback answers, and returns the way as text. Some tests
 * change the map, the costs or the number of nodes per frame between questions, and one compares
 * the costs with a search of its own.
 */
#include "engine/pathfinding/FunnelModifier.h"
#include "engine/pathfinding/GraphData.h"
#include "engine/pathfinding/GraphProbe.h"
#include "engine/pathfinding/PathSeeker.h"
#include "engine/physics/BoxCollider.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/TextGrid.h"

#include <gtest/gtest.h>

#include <random>

using namespace engine;

namespace {

// The PathFinder and the scenes outlive a test, so the destructor puts back nodesPerFrame and
// resets the scenes. The old value is stored when the fixture is made, before a test can change
// it.
class Paths : public testing::Test {
 protected:
  Paths() {
    Clock::TurnByHand();
    seeker = SceneObject::New("Walker")->AddComponent<PathSeeker>();
  }
  ~Paths() override {
    PathFinder::Active().nodesPerFrame = nodesPerFrame;
    Scenes::Reset();
  }

  // The map must be scanned before it is searched. The returned reference lets a test change the
  // grid that the PathFinder now owns.
  TextGrid& Draw(std::vector<std::string> rows) {
    auto& grid = PathFinder::Active().AddGraph(std::make_unique<TextGrid>(std::move(rows)));
    PathFinder::Active().Scan();
    return grid;
  }

  // Returns the way as "x,z x,z ...", or the reason why there is none.
  std::string Walk(const Vector3& from, const Vector3& to, int graphs = -1) {
    std::string way;
    seeker->StartPath(from, to, [&](const Path& path) { way = Tell(path); }, graphs);
    // The answer comes in a later run, and an empty text means that it is still awaited. The limit
    // ends the wait if no answer comes.
    for (int i = 0; i < 100 && way.empty(); i++) Scenes::Run();
    return way;
  }
  static std::string Tell(const Path& path) {
    // A failed path begins with its error, so a test sees the reason in the place of the points.
    std::string way = path.error;
    for (const Vector3& point : path.points)
      way += fmt::format("{}{:g},{:g}", way.empty() ? "" : " ", point.x, point.z);
    return way;
  }

  PathSeeker* seeker;
  const int nodesPerFrame = PathFinder::Active().nodesPerFrame;
};

TEST_F(Paths, LeadAroundWalls) {
  Draw({".....",  //
        ".###.",  //
        ".#...",  //
        ".#.##",  //
        "...#."});
  // A diagonal step may pass the corner of one wall: from 3,0 to 4,1 the node 3,1 is closed, but
  // 4,0 is open.
  EXPECT_EQ(Walk({0, 0, 0}, {3, 0, 2}), "0,0 1,0 2,0 3,0 4,1 3,2");
  EXPECT_EQ(Walk({0.2f, 0, 4.3f}, {2, 0, 3.4567f}), "0.2,4.3 1,4 2,3.457") << "from and to the very places";
  EXPECT_EQ(Walk({0, 0, 0}, {0.3f, 0, 0}), "0,0 0.3,0") << "on one node";
  // A node covers half a unit to each side of its centre, so the nearest place to -3 is the edge
  // at -0.5.
  EXPECT_EQ(Walk({-3, 0, 0}, {0, 0, 1}), "-0.5,0 0,1") << "from outside";
  EXPECT_EQ(Walk({0, 0, 3}, {4, 0, 4}), "0,3 1,4 2,3 3,2 4,2.5") << "into the closed corner: as near as one gets";
  EXPECT_EQ(Walk({500, 0, 0}, {0, 0, 0}), "There is nothing to walk on near the start");
}

TEST_F(Paths, CostWhatTheGroundCosts) {
  auto& grid = Draw({".....",  //
                     ".111.",  //
                     "....."});
  EXPECT_EQ(Walk({0, 0, 1}, {4, 0, 1}), "0,1 1,1 2,1 3,1 4,1");
  seeker->tagPenalties[1] = 2000;
  // Straight on costs 4 * 1000 + 3 * 2000 = 10000. The way round has two diagonal steps of 1414
  // and two straight ones, 4828 together.
  EXPECT_EQ(Walk({0, 0, 1}, {4, 0, 1}), "0,1 1,0 2,0 3,0 4,1");
  grid.At(2, 0).penalty = 5000;
  // The penalty of one node raises the upper way to 9828, so the equally long lower way wins.
  EXPECT_EQ(Walk({0, 0, 1}, {4, 0, 1}), "0,1 1,2 2,2 3,2 4,1");
  seeker->traversableTags = ~1;  // forbids tag 0, so only the nodes that are marked with 1 are left
  EXPECT_EQ(Walk({1, 0, 1}, {4, 0, 1}), "1,1 2,1 3.5,1");
}

TEST_F(Paths, FollowWhatIsBuiltMeanwhile) {
  auto& grid = Draw({"...", "...", "..."});
  grid.rows = {"...", "##.", "..."};
  // The bounds are a centre and half a size: x from 0 to 1 at z = 1, which are the two nodes that
  // became walls.
  GraphUpdate update({{0.5f, 0, 1}, {0.5f, 1, 0}});
  grid.UpdateArea(update);
  EXPECT_EQ(Walk({0, 0, 0}, {0, 0, 2}), "0,0 1,0 2,1 1,2 0,2");
  grid.rows = {"...", "###", "..."};
  update.bounds = {{1, 0, 1}, {1, 1, 0}};
  grid.UpdateArea(update);
  // The update closes the nodes but leaves the old area numbers. Start and goal still count as
  // connected, so the search sets out and fails. After a scan the areas differ, and the goal
  // becomes the nearest place in the area of the start.
  EXPECT_EQ(Walk({0, 0, 0}, {0, 0, 2}), "There is no way") << "was one area at the last scan";
  PathFinder::Active().Scan();
  EXPECT_EQ(Walk({0, 0, 0}, {0, 0, 2}), "0,0 0,0.5") << "and is two now";
}

TEST_F(Paths, UseLinksToOtherPlacesAndGraphs) {
  auto& town = Draw({"..#..", "..#.."});
  auto& room = Draw({"...", "..."});
  // Both graphs lie at the same place, and the mask says which one is meant.
  EXPECT_EQ(Walk({0, 0, 0}, {4, 0, 0}, 1), "0,0 1.5,0");
  // The mask has one bit for each graph index: 1 stands for the town at index 0, and 2 for the
  // room at index 1.
  EXPECT_EQ(Walk({0, 0, 0}, {4, 0, 0}, 2), "0,0 1,0 2.5,0");
  town.At(1, 0).AddConnection(town.At(3, 0), 500);
  EXPECT_EQ(Walk({0, 0, 0}, {3, 0, 0}, 1), "0,0 1.5,0") << "the areas are those of the last scan";
  // The link alone does not join the areas. Giving the goal the area of the start lets the search
  // go for it and find the link.
  town.At(3, 0).SetArea(town.At(1, 0).Area());
  EXPECT_EQ(Walk({0, 0, 0}, {3, 0, 0}, 1), "0,0 1,0 3,0");
  PathFinder::Active().RemoveGraph(town);
  EXPECT_EQ(Walk({0, 0, 0}, {4, 0, 0}, 1), "There is nothing to walk on near the start");
  // The room keeps its index when the town is removed, so masks that name it stay right.
  EXPECT_EQ(Draw({"."}).GraphIndex(), 0u) << "the free place is taken first";
  EXPECT_EQ(room.GraphIndex(), 1u);
}

TEST_F(Paths, AnswerLaterAndOnlyTheLastQuestion) {
  Draw({"...."});
  std::string told;
  auto tell = [&](const char* name) { return [&told, name](const Path&) { told += name; }; };
  seeker->StartPath({0, 0, 0}, {0, 0, 0}, tell("first "));
  // A new question from the same seeker replaces the one before, whose callback is never called.
  seeker->StartPath({0, 0, 0}, {3, 0, 0}, tell("second "));
  auto* other = SceneObject::New()->AddComponent<PathSeeker>();
  auto* gone = SceneObject::New()->AddComponent<PathSeeker>();
  other->StartPath({0, 0, 0}, {3, 0, 0}, [&](const Path&) {
    told += "other ";
    // Asking from within an answer must not answer at once, so "asked" is told before "again". The
    // second run below leaves time for this question.
    other->StartPath({0, 0, 0}, {1, 0, 0}, tell("again "));
    told += "asked ";
  });
  gone->StartPath({0, 0, 0}, {3, 0, 0}, tell("gone "));
  // A seeker that is destroyed before its answer must not call back.
  gone->object->DestroyNow();
  EXPECT_EQ(told, "");
  EXPECT_TRUE(seeker->IsSearching());
  Scenes::Run();
  Scenes::Run();
  EXPECT_EQ(told, "second other asked again ");
  EXPECT_FALSE(seeker->IsSearching());
}

TEST_F(Paths, AreTheSameHoweverTheWorkIsDivided) {
  // The standard fixes the numbers of this generator for a given seed, so the map is the same on
  // every platform.
  std::mt19937 random(3);
  std::vector<std::string> rows(60, std::string(60, '.'));
  for (auto& row : rows) {
    for (char& letter : row) letter = random() % 10 < 3 ? '#' : '.';
  }
  rows[0][0] = '.';
  auto& grid = Draw(rows);
  std::string whole = Walk({0, 0, 0}, {59, 0, 59});
  // This divides the search over many frames. Two runs are too few for it, so the scan below falls
  // into the middle of the search.
  PathFinder::Active().nodesPerFrame = 60;
  std::string way;
  seeker->StartPath({0, 0, 0}, {59, 0, 59}, [&](const Path& path) { way = Tell(path); });
  Scenes::Run();
  Scenes::Run();
  EXPECT_EQ(way, "") << "it is a long way";
  // All nodes are made anew while the search is under way, as when the player enters a room.
  grid.initialPenalty = 0;
  PathFinder::Active().Scan();
  for (int i = 0; i < 200 && way.empty(); i++) Scenes::Run();
  // The search must not lean on nodes from before the scan, and must end with the way that was
  // found in one go.
  EXPECT_EQ(way, whole);
}

// Compares the cost of the way with the least cost of all ways, on many small maps.
TEST_F(Paths, AreTheShortest) {
  std::mt19937 random(11);
  int ways = 0;
  for (int map = 0; map < 60; map++) {
    std::vector<std::string> rows(12, std::string(12, '.'));
    for (auto& row : rows) {
      for (char& letter : row) letter = "#1......."[random() % 9];
    }
    rows[0][0] = rows[11][11] = '.';
    auto& grid = Draw(rows);
    seeker->tagPenalties[1] = 1700;
    // Half of the largest number stands for unreached, so that adding the cost of a step cannot
    // overflow.
    std::vector<std::int64_t> least(144, INT64_MAX / 2);
    least[0] = 0;
    // Every connection is tried again until no cost gets lower. This is slow but needs no order of
    // nodes and no estimate, so it is a check that is independent of the search. Entering a node
    // marked 1 costs 1700 more.
    for (bool better = true; better;) {
      better = false;
      for (auto& node : grid.nodes) {
        node.GetConnections([&](GraphNode& next) {
          auto from = static_cast<std::size_t>(node.gridIndex);
          auto to = static_cast<std::size_t>(static_cast<GridNodeBase&>(next).gridIndex);
          bool diagonal = node.position.x != next.position.x && node.position.z != next.position.z;
          std::int64_t cost = least[from] + (diagonal ? 1414 : 1000) + (next.Tag() == 1 ? 1700 : 0);
          if (cost < least[to]) least[to] = cost, better = true;
        });
      }
    }
    std::int64_t cost = 0;
    seeker->StartPath({0, 0, 0}, {11, 0, 11}, [&](const Path& path) {
      // If the goal is closed off, the path ends at the nearest place instead of failing. The last
      // node tells the two apart, and the cost stays 0.
      if (!path.Failed() && path.nodes.back() == &grid.At(11, 11)) {
        cost = static_cast<std::int64_t>(PathFinder::Active().FindInSearchTree(*path.nodes.back())->G);
      }
    });
    Scenes::Run();
    if (least[143] < INT64_MAX / 2) {
      ways++;
      EXPECT_EQ(cost, least[143]) << map;
    } else {
      EXPECT_EQ(cost, 0);
    }
    // Without this the next map would lie on top of this one, and the search could take nodes of
    // either.
    PathFinder::Active().RemoveGraph(grid);
  }
  // Makes sure that enough of the maps had a way at all.
  EXPECT_GT(ways, 20);
}

TEST_F(Paths, ArePulledStraight) {
  // Without clearance the way touches the corners themselves. The wall's nodes begin at x = 3 and
  // z = 2, so its corner is at 2.5,1.5.
  seeker->object->AddComponent<FunnelModifier>()->clearance = 0;
  Draw({"........",  //
        "........",  //
        "...##...",  //
        "...##...",  //
        "...##..."});
  EXPECT_EQ(Walk({0, 0, 0}, {7, 0, 0.4f}), "0,0 7,0.4") << "nothing in the way";
  EXPECT_EQ(Walk({0, 0, 4}, {7, 0, 4}), "0,4 2.5,1.5 4.5,1.5 7,4") << "around two corners";
  EXPECT_EQ(Walk({7, 0, 4}, {0, 0, 4}), "7,4 4.5,1.5 2.5,1.5 0,4") << "and back";
  EXPECT_EQ(Walk({0, 0, 0}, {0.25f, 0, 0}), "0,0 0.25,0");
}

TEST_F(Paths, CanBeginWithALookAtTheScene) {
  auto* ground = SceneObject::New("Ground")->AddComponent<BoxCollider>();
  ground->SetSize({10, 1, 10});
  SceneObject* house = SceneObject::New("House");
  house->SetPosition({3, 1, 0});
  house->AddComponent<BoxCollider>();
  GraphProbe probe;
  probe.Prepare(Matrix(), 1);
  RayHit hit;
  bool found = false;
  EXPECT_EQ(probe.FindGround({1, 0, 0}, hit, found), Vector3(1, 0.5f, 0));
  EXPECT_TRUE(found && hit.normal == Vector3::Up());
  EXPECT_TRUE(probe.IsFree({1, 0.5f, 0}));
  // The house begins at x = 2.5, only 0.4 away, while the place at x = 1 has 1.5.
  EXPECT_FALSE(probe.IsFree({2.1f, 0.5f, 0})) << "too near to the house";
  probe.FindGround({20, 0, 0}, hit, found);
  EXPECT_FALSE(found);

  GraphData written;
  probe.diameter = 3;
  probe.Write(written);
  GraphData data(written.Bytes());
  GraphProbe read;
  read.Read(data);
  // Reading must take exactly as many bytes as were written, or whatever follows in the data would
  // be read from the wrong place.
  EXPECT_TRUE(read.diameter == 3 && data.Left() == 0);
  EXPECT_THROW(read.Read(data), std::out_of_range);
}

TEST(GraphParts, KeepWhatTheyAreTold) {
  // Points are kept in whole thousandths. 62.5 and -187.5 go to the even neighbours 62 and -188,
  // and what is too large is held at 2000000000.
  EXPECT_EQ(GraphPoint(Vector3{0.0625f, -0.1875f, 3e9f}), GraphPoint(62, -188, 2000000000));
  GraphShape shape({{0, 0, 0}, {4, 0, 0}, {0, 0, 4}}, 1);
  // The height of 1 reaches half a unit up and down, so 0.4 is inside and 0.6 is not.
  EXPECT_TRUE(shape.Contains({1, 0.4f, 1}));
  EXPECT_FALSE(shape.Contains({3, 0, 3}));
  EXPECT_FALSE(shape.Contains({1, 0.6f, 1}));

  TextGrid grid({"."});
  grid.Scan();
  auto& node = grid.At(0, 0);
  node.SetWalkable(false);
  node.SetArea(131071);
  node.SetTag(31);
  node.SetGraphIndex(255);
  node.penalty = 10;
  // The area fills 17 bits, the graph index 8 and the tag 5, and these are the 30 bits set here.
  // If two fields overlapped, there would be fewer. The bit for walkable is clear.
  EXPECT_EQ(node.flags, 0xfffbfffeu);
  GraphUpdate update;
  update.addPenalty = -50;
  update.modifyWalkability = update.setWalkability = update.modifyTag = true;
  update.setTag = 4;
  update.Apply(node);
  // Taking 50 from a penalty of 10 stops at 0, and the area, which the update does not mention, is
  // kept.
  EXPECT_TRUE(node.Walkable() && node.Tag() == 4 && node.penalty == 0 && node.Area() == 131071);
}

}  // namespace
