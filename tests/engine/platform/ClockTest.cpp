/*
 * Turns the clock by hand to check game time, real time and the date without waiting. Clock keeps
 * its state for the whole program, so the fixture takes it over before each test and lets it run
 * again afterwards.
 */
#include "engine/platform/time/Clock.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

class ClockTest : public testing::Test {
 protected:
  ClockTest() { Clock::TurnByHand(DateTime(2026, 3, 1, 9)); }
  ~ClockTest() override { Clock::RunByItself(); }

  void Frame(double seconds) {
    Clock::Turn(seconds);
    Clock::BeginFrame();
  }
};

TEST_F(ClockTest, GameTimeFollowsTheScaleAndStandsWithinAFrame) {
  Frame(0.1);
  Clock::SetTimeScale(0.5);
  Frame(0.2);
  // No frame begins after this turn, so only RealTime() moves, to 0.1 + 0.2 + 0.25 = 0.55. Game
  // time stays at 0.1 + 0.2 * 0.5 = 0.2.
  Clock::Turn(0.25);
  EXPECT_DOUBLE_EQ(Clock::Time(), 0.2);
  EXPECT_FLOAT_EQ(Clock::DeltaTime(), 0.1f);
  EXPECT_DOUBLE_EQ(Clock::UnscaledTime(), 0.3);
  EXPECT_FLOAT_EQ(Clock::UnscaledDeltaTime(), 0.2f);
  EXPECT_DOUBLE_EQ(Clock::RealTime(), 0.55);
  EXPECT_EQ(Clock::FrameCount(), 2);
  Clock::SetTimeScale(0);
  Frame(0.1);
  EXPECT_EQ(Clock::DeltaTime(), 0);
}

TEST_F(ClockTest, ALongPauseIsAShortFrameButMovesTheDate) {
  Frame(3600);
  // A frame counts for at most a third of a second, however long the pause was.
  EXPECT_DOUBLE_EQ(Clock::Time(), 1.0 / 3);
  EXPECT_EQ(Clock::UtcNow(), DateTime(2026, 3, 1, 10));
  Frame(0.1);
  EXPECT_NEAR(Clock::Time(), 1.0 / 3 + 0.1, 1e-9);
}

TEST_F(ClockTest, TurnsAddUpExactly) {
  // 0.1 has no exact binary form, so adding up doubles would drift; the date must still be exactly
  // one hour later.
  for (int i = 0; i < 36000; i++) Clock::Turn(0.1);
  EXPECT_EQ(Clock::UtcNow(), DateTime(2026, 3, 1, 10));
}

TEST_F(ClockTest, RunsByItselfAgain) {
  Clock::SetTimeZone(TimeSpan::FromHours(9));
  EXPECT_EQ(Clock::TimeZone().Hours(), 9);
  Clock::RunByItself();
  double before = Clock::RealTime();
  EXPECT_LT(before, 60);
  while (Clock::RealTime() == before) continue;
  EXPECT_GT(Clock::UtcNow(), DateTime(2020, 1, 1));
}

}  // namespace
}  // namespace engine
