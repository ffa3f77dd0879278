#include "engine/platform/log/Census.h"
#include "tests/game/interaction/PlayedModes.h"

namespace {

using Modes = PlayedModes;

// The numbers of objects may grow in some rounds, because pools fill and the town's life goes on. A leak makes them
// grow in every round. tests/bench/Touch.cpp plays 500 rounds.
TEST_F(Modes, LeaveNothingBehindHoweverOftenTheyAreEntered) {
  Arrive();
  GoInto(IdentifierType::House);
  for (bool isIndoors : {true, false}) {
    if (!isIndoors) GoOut();
    std::string growth = "none played";
    for (int tries = 0; tries < 16 && !growth.empty(); tries++) {
      auto before = engine::Census::Take();
      isIndoors ? RoundIndoors() : RoundOutdoors();
      Pass(1);
      growth = engine::Census::GrowthSince(before);
    }
    EXPECT_EQ(growth, "") << (isIndoors ? "indoors" : "outdoors");
    EXPECT_EQ(LiveStates(), 0);
  }
}

}  // namespace
