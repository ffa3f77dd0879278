/*
 * Pins down the seeded random numbers, the shuffle, the loop helper and the flag holder of the
 * foundation code. The random and seeded shuffle tests compare with fixed lists, so a change of
 * algorithm, seeding or draw order fails here even if the new numbers are just as random. The
 * tests share no state; each builds its own objects.
 */
#include "game/foundation/EnumStatusDevice.h"
#include "game/foundation/containers/Sequence.h"

#include <gtest/gtest.h>

#include <numeric>

namespace {

// The servers draw from the same seeds, so these numbers must never change.
TEST(Random, GivesTheSameNumbersOnEveryDevice) {
  // The sign of the seed does not count: 1 and -1 give the same row. INT32_MIN has no positive
  // counterpart in 32 bits and must act like 2147483647.
  struct {
    std::int32_t seed, first[6], thousandth;
  } cases[] = {
      {0, {1559595546, 1755192844, 1649316166, 1198642031, 442452829, 1200195957}, 1297201354},
      {1, {534011718, 237820880, 1002897798, 1657007234, 1412011072, 929393559}, 88617824},
      {-1, {534011718, 237820880, 1002897798, 1657007234, 1412011072, 929393559}, 88617824},
      {12345, {143337951, 150666398, 1663795458, 1097663221, 1712597933, 1776631026}, 2049902860},
      {2147483647, {1559595546, 1755192844, 1649316172, 1198642031, 442452829, 1200195955}, 1295831522},
      {INT32_MIN, {1559595546, 1755192844, 1649316172, 1198642031, 442452829, 1200195955}, 1295831522},
  };
  for (auto& c : cases) {
    Random random(c.seed);
    for (std::int32_t expected : c.first) EXPECT_EQ(random.Next(), expected) << c.seed;
    // Six numbers are drawn already and 993 more make 999, so the next draw is the thousandth.
    for (int i = 6; i < 999; ++i) random.Next();
    EXPECT_EQ(random.Next(), c.thousandth) << c.seed;
  }
}

TEST(Random, DrawsWithinBounds) {
  Random random(42);
  for (int expected : {66, 14, 12, 52, 16, 26, 72, 51, 17, 76}) EXPECT_EQ(random.Next(100), expected);
  Random moved(42);
  // A range shifts the same draws: 66, 14 and 12 out of 100 become 66 - 100 = -34, -86 and -88.
  for (int expected : {-34, -86, -88}) EXPECT_EQ(moved.Next(-100, 0), expected);
  // Empty ranges are allowed and give their lower bound, while reversed ones throw.
  EXPECT_EQ(random.Next(0), 0);
  EXPECT_EQ(random.Next(7, 7), 7);
  EXPECT_THROW(random.Next(-1), std::invalid_argument);
  EXPECT_THROW(random.Next(1, 0), std::invalid_argument);
  EXPECT_EQ(Random(5).NextBytes(4), "\xF4\xDD\x85\xCF");
}

TEST(Shuffle, DependsOnTheSeedAlone) {
  struct {
    int seed;
    std::vector<int> order;
  } cases[] = {
      {0, {0, 4, 5, 8, 2, 1, 3, 6, 9, 7}}, {7, {4, 1, 8, 6, 9, 2, 0, 5, 7, 3}}, {-7, {4, 1, 8, 6, 9, 2, 0, 5, 7, 3}}};
  for (auto& c : cases) {
    std::vector<int> list(10);
    std::iota(list.begin(), list.end(), 0);
    EXPECT_EQ(&Shuffle(list, c.seed), &list);
    EXPECT_EQ(list, c.order) << c.seed;
  }
}

TEST(Shuffle, WithoutASeedKeepsAllElementsAndDiffers) {
  std::vector<int> list(100), one{1}, none;
  std::iota(list.begin(), list.end(), 0);
  auto other = list, sorted = list;
  // Lists of one and of no element must get through too. That two orders of a hundred elements
  // agree by chance is practically impossible.
  Shuffle(list), Shuffle(other), Shuffle(one), Shuffle(none);
  EXPECT_NE(list, other);
  std::sort(list.begin(), list.end());
  EXPECT_EQ(list, sorted);
}

TEST(ForEach, PassesThePositionToWhoWantsIt) {
  std::string text;
  ForEach(std::vector{'a', 'b', 'c'}, [&](char c) { text += c; });
  const int numbers[] = {7, 8};
  ForEach(numbers, [&](int number, int index) { text += std::to_string(number) + "@" + std::to_string(index); });
  EXPECT_EQ(text, "abc7@08@1");
}

enum class Button { None = 0, Close = 1, Yes = 2, No = 4, OK = 8 };
constexpr Button operator|(Button a, Button b) {
  return static_cast<Button>(static_cast<int>(a) | static_cast<int>(b));
}

TEST(EnumStatusDevice, HoldsFlags) {
  EnumStatusDevice<Button> buttons;
  buttons.Add(Button::Yes);
  buttons.Add(Button::OK);
  // Check wants every bit it is asked for: Yes | No is 2 | 4 = 6, and bit 4 is missing. None asks
  // for no bit, so it holds even after Clear.
  EXPECT_TRUE(buttons.Check(Button::Yes | Button::OK));
  EXPECT_FALSE(buttons.Check(Button::Yes | Button::No));
  EXPECT_TRUE(buttons.Check(Button::None));
  buttons.Remove(Button::Yes);
  EXPECT_FALSE(buttons.Check(Button::Yes));
  EXPECT_TRUE(buttons.Check(Button::OK));
  buttons.Clear();
  EXPECT_FALSE(buttons.Check(Button::OK));
  EXPECT_TRUE(buttons.Check(Button::None));
}

}  // namespace
