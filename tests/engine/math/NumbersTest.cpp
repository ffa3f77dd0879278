/*
 * Checks rounding, angle differences, smoothing and random ranges, mostly at the edges where they
 * could overflow, overshoot or include one value too many.
 */
#include "engine/math/Numbers.h"

#include "engine/math/Random.h"

#include <gtest/gtest.h>

#include <set>

namespace engine {
namespace {

TEST(Numbers, HalvesGoToTheEvenAndNothingOverflows) {
  std::pair<double, int> cases[] = {{0.5, 0}, {1.5, 2}, {2.5, 2}, {-2.5, -2}, {2.51, 3}, {1e30, INT32_MAX}, {NAN, 0}};
  for (auto [value, whole] : cases) EXPECT_EQ(RoundToInt(value), whole) << value;
}

TEST(Numbers, AnglesGoTheShorterWayRound) {
  float cases[][3] = {{350, 10, 20}, {10, 350, -20}, {0, 180, 180}, {180, 0, 180}, {-720, 90, 90}};
  for (auto [from, to, turn] : cases) EXPECT_FLOAT_EQ(DeltaAngle(from, to), turn) << from << " to " << to;
}

TEST(Numbers, SmoothingIsAlikeAtAnyFrameRateAndNeverPassesItsTarget) {
  auto follow = [](int frames, float velocity, float maxSpeed) {
    float at = 0;
    for (int i = 0; i < frames; i++) {
      at = SmoothDamp(at, 10, velocity, 0.5f, 1.0f / static_cast<float>(frames), maxSpeed);
      EXPECT_LE(at, 10);
    }
    return at;
  };
  // A critically damped approach with a smoothing time of 0.5 covers 1 - 5 / e^4 of the way in one
  // second, about 9.08 of 10, with 5 frames as with 120.
  EXPECT_NEAR(follow(5, 0, kAnySpeed), 9.08, 0.01);
  EXPECT_NEAR(follow(120, 0, kAnySpeed), 9.08, 0.01);
  EXPECT_EQ(follow(60, 500, kAnySpeed), 10);
  EXPECT_LT(follow(60, 0, 2), 2);
}

TEST(Chance, FollowsItsSeedAndLeavesOutTheEnd) {
  auto draws = [](int start, int end) {
    std::set<int> seen;
    for (int i = 0; i < 200; i++) seen.insert(RandomRange(start, end));
    return seen;
  };
  SeedRandom(7);
  std::set<int> first = draws(INT32_MIN, INT32_MAX);
  SeedRandom(7);
  EXPECT_EQ(draws(INT32_MIN, INT32_MAX), first);
  EXPECT_EQ(draws(-1, 2), (std::set{-1, 0, 1}));
  // The start is included and the end left out even when the range runs downwards. An empty range
  // gives its start.
  EXPECT_EQ(draws(2, 0), (std::set{1, 2}));
  EXPECT_EQ(draws(4, 4), std::set{4});
}

}  // namespace
}  // namespace engine
