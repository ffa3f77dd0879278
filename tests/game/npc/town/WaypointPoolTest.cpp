/*
 * Checks how a pool lends out waypoint paths, draws among them at random and forgets those of a
 * room. Paths are numbered from 1 in the order they are added, and the tests recognise them by
 * these numbers. A path that was handed out is not available again until its number is released,
 * so the tests release what they draw before they count on it again.
 */
#include "game/npc/WaypointPool.h"

#include "tests/support/EngineTest.h"

#include <gmock/gmock.h>

namespace {

using Groups = std::vector<std::string>;

class WaypointPoolTest : public engine::EngineTest {
 protected:
  // GoogleTest builds a new fixture for each test, so the numbers start at 1 in each of them.
  WaypointPool pool;
};

TEST_F(WaypointPoolTest, LendsAPathToOneAtATime) {
  pool.Add("fixed", 0, 3, {{1, 2, 0}});
  pool.Add("fixed", 12, 3, {});
  auto path = pool.Get(0, {"stroll", "fixed"}, 0, 3);
  ASSERT_TRUE(path);
  EXPECT_EQ(path->waypointID, 1);
  EXPECT_FALSE(pool.Get(0, {"fixed"}, 9, 3)) << "the other one is in a room";
  EXPECT_FALSE(pool.Get(12, {"fixed"}, -1, 3));
  EXPECT_EQ(pool.Get(12, {"fixed"}, 9, 3)->waypointID, 2);

  // Releasing a path twice, or a number that was never given out, must do nothing. If the second
  // release put the path back again, the last draw below would succeed.
  pool.Release(1);
  pool.Release(1);
  pool.Release(77);
  EXPECT_EQ(pool.GetRandom(0, {"fixed"}, 0, true), path);
  EXPECT_FALSE(pool.GetRandom(0, {"fixed"}, 0, true));
}

TEST_F(WaypointPoolTest, DrawsEveryPathEquallyOften) {
  for (int i = 0; i < 3; ++i) pool.Add("many", 0, 0, {});
  pool.Add("one", 0, 0, {});
  int fromOne = 0;
  for (int i = 0; i < 2000; ++i) {
    auto path = pool.GetRandom(0, {"many", "one"}, 0, true);
    fromOne += path->waypointID == 4;
    pool.Release(path->waypointID);
  }
  // Four paths share 2000 draws, so path 4 should come up about 500 times. Choosing a group first
  // and then a path would give about 1000.
  EXPECT_NEAR(fromOne, 500, 150);

  // One lucky draw proves little, since two of the three free paths are good. Over 20 rounds, a
  // pool that ignored the mark would pass with a chance of about 0.0003.
  for (int i = 0; i < 20; ++i) {
    auto good = pool.GetRandom(0, {"many"}, 0, true), bad = pool.GetRandom(0, {"many"}, 0, true);
    bad->invalid = true;
    pool.Release(good->waypointID);
    pool.Release(bad->waypointID);
    EXPECT_NE(pool.GetRandom(0, {"many"}, 0, true), bad) << "something stands on it";
    bad->invalid = false;
    pool.Release(good->waypointID);
    // The third path drawn was not kept, so all three numbers are released. Those already free are
    // unaffected.
    for (int id : {1, 2, 3}) pool.Release(id);
  }
  auto last = pool.GetRandom(0, {"one"}, 0, true);
  last->invalid = true;
  pool.Release(last->waypointID);
  EXPECT_EQ(pool.GetRandom(0, {"one"}, 0, true), last) << "better than none";
}

TEST_F(WaypointPoolTest, KnowsItsGroupsAndRooms) {
  pool.Add("fixed", 0, 3, {});
  pool.Add("fixed", 12, 4, {});
  // A last argument of 0 accepts the path although it was added with 3, while 4 must not match it.
  EXPECT_TRUE(pool.IsWaypointInGroup(1, 0, {"fixed"}, 0));
  EXPECT_FALSE(pool.IsWaypointInGroup(1, 0, {"fixed"}, 4));
  EXPECT_FALSE(pool.IsWaypointInGroup(1, 12, {"fixed"}, 0));
  EXPECT_TRUE(pool.IsWaypointInGroup(2, 12, {"other", "fixed"}, 4));

  pool.ClearInterior(12);
  EXPECT_FALSE(pool.Get(12, {"fixed"}, 0, 4));
  EXPECT_TRUE(pool.IsWaypointInGroup(1, 0, {"fixed"}, 3));
  pool.ClearInterior(0);
  EXPECT_FALSE(pool.IsWaypointInGroup(1, 0, {"fixed"}, 3));
  pool.Add("fixed", 0, 3, {});
  EXPECT_EQ(pool.Get(0, {"fixed"}, 0, 3)->waypointID, 3) << "numbers are never used again";
}

}  // namespace
