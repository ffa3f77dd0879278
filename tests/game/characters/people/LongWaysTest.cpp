#include "tests/game/characters/people/PeopleInTown.h"

namespace {

using LongWays = PeopleInTown;

// A character gets stuck for good on a path that passes closer to a wall than its body is wide.
TEST_F(LongWays, LeadFromThePierPastAllThatStandsInTheVillage) {
  situation = "Village";
  Enter(R"({"Operators": {"Visitors": 0}})");
  WaitForAnswer("TownLoadFinishedReq");
  Pass(3);
  const engine::Vector2 pier = Player().currentPosition;
  for (engine::Vector2 goal :
       {engine::Vector2{2, 0}, {0, -3}, {8, 0}, {14, 0}, {-14, 0}, {4, 20}, {-20, 10}, {20, 10}}) {
    Player().WarpTo(pier);
    bool isThere = false;
    Player().MoveTo(Ground(goal.x, goal.y), 0, [&] { isThere = true; }, nullptr);
    for (int second = 0; second < 30 && !isThere; ++second) Pass(1);
    auto at = Player().currentPosition;
    EXPECT_TRUE(isThere) << "on the way to " << goal.x << ", " << goal.y << " it stands at " << at.x << ", " << at.y;
    Player().StopPathMove(false);
  }
}

}  // namespace
