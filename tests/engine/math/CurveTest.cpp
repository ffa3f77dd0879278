/*
 * Checks curve values at, between and beyond the keys, with the linear curve's keys given out of
 * order.
 */
#include "engine/math/Curve.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Curve, GoesThroughItsKeysAndStaysLevelOutside) {
  Curve linear = Curve::Linear({{2, 4}, {0, 0}, {3, 0}});
  Curve smooth = Curve::Smooth({{0, 0}, {2, 4}, {3, 0}});
  struct {
    float time, linear, smooth;
  } cases[] = {{-1, 0, 0}, {0, 0, 0}, {1, 2, 2}, {2, 4, 4}, {2.5, 2, 2}, {3, 0, 0}, {9, 0, 0}};
  for (auto& c : cases) {
    EXPECT_NEAR(linear.At(c.time), c.linear, 1e-5) << c.time;
    EXPECT_NEAR(smooth.At(c.time), c.smooth, 1e-5) << c.time;
  }
  EXPECT_LT(smooth.At(0.2f), linear.At(0.2f));  // the smooth curve starts more slowly
  EXPECT_EQ(Curve().At(1), 0);
  // With slopes of 2 out of the first key and -2 into the second, the cubic is 2/8 + 2/8 = 0.5
  // midway.
  EXPECT_FLOAT_EQ(Curve({{0, 0, 0, 2}, {1, 0, -2, 0}}).At(0.5f), 0.5f);
  EXPECT_EQ(Curve({{1, 3}, {1, 5}}).At(1), 3);
}

}  // namespace
}  // namespace engine
