/*
 * Four small lookups and calculations are checked against tables of cases: a rounded-up exchange,
 * an order-dependent checksum, a skill chosen by rarity, and rules matched against the device's
 * description. The first three depend on their arguments alone. The last reads a description
 * shared by the whole process, which its test replaces and puts back.
 */
#include "engine/platform/device/Device.h"
#include "game/design/DeviceCapOptOut.h"
#include "game/design/ExchangeCalc.h"
#include "game/design/FacebookFriendListChecksumCalc.h"
#include "game/design/RarityLookup.h"
#include "schema/design/Device.h"
#include "schema/design/Elf.h"

#include <gtest/gtest.h>

#include <limits>
#include <vector>

namespace Kivra {
namespace {

TEST(CoinExchange, RoundsUpToWholeCrystals) {
  // The quotient is rounded up: 101 coins at 100 need 2 crystals. Coins or rates of zero or less
  // give 0. The last two cases would overflow if the rounding added rate - 1 to the coins in 32
  // bits; 2147483647 at 2 has to give 1073741824, which is 1 << 30.
  constexpr int kMost = std::numeric_limits<int>::max();
  struct {
    int coins, rate, crystals;
  } cases[] = {{0, 100, 0},   {-5, 100, 0}, {1, 100, 1}, {100, 100, 1},     {101, 100, 2},
               {201, 100, 3}, {5, 0, 0},    {5, -1, 0},  {kMost, kMost, 1}, {kMost, 2, 1 << 30}};
  for (auto& c : cases)
    EXPECT_EQ(ExchangeCalc::CoinToCrystal(c.coins, c.rate), c.crystals) << c.coins << " at " << c.rate;
}

TEST(FacebookFriendListChecksum, DependsOnTheOrder) {
  using Friends = std::vector<std::int64_t>;
  using FacebookFriendListChecksumCalc::CalcChecksum;
  EXPECT_EQ(CalcChecksum(Friends{}), 0);
  EXPECT_EQ(CalcChecksum(Friends{5}), 36);
  // The sum starts from the number of friends and is multiplied by 31 before each ID is added: (2
  // * 31 + 5) * 31 + 7 = 2084. An empty list therefore gives 0.
  EXPECT_EQ(CalcChecksum(Friends{5, 7}), 2084);
  EXPECT_EQ(CalcChecksum(Friends{7, 5}), 2 * 31 * 31 + 7 * 31 + 5);
  // The sum wraps around in 64 bits: 1 * 31 plus the largest value lands 30 above the smallest.
  EXPECT_EQ(CalcChecksum(Friends{std::numeric_limits<std::int64_t>::max()}),
            std::numeric_limits<std::int64_t>::min() + 30);
}

TEST(LandSkill, DependsOnTheLandsRarity) {
  Blueprint::LandSkill ore;
  ore.SetR(101);
  ore.SetSR(102);
  ore.SetMR(104);
  ore.SetLR(105);
  // The rarity must match exactly, so "sr" and " R" give 0, as does UR, for which this land has no
  // skill set.
  struct {
    const char* rarity;
    int skill;
  } cases[] = {{"R", 101}, {"SR", 102}, {"UR", 0}, {"MR", 104}, {"LR", 105}, {"N", 0}, {"sr", 0}, {" R", 0}, {"", 0}};
  for (auto& c : cases) EXPECT_EQ(Item(ore, c.rarity), c.skill) << c.rarity;

  Blueprint::LandElfSkill dragon;
  dragon.SetUR(203);
  EXPECT_EQ(Item(dragon, "UR"), 203);
}

TEST(DeviceCapOptOut, ComparesWhatTheDeviceSaysOfItself) {
  using Blueprint::MatchOperation;
  using Blueprint::MatchTarget;
  const engine::Device::Description before = engine::Device::Describe();
  engine::Device::SetDescription({"Android OS 4.4", "Acme Phone 7", "Mali-400 MP", 50, "en"});
  // Text is compared without regard to case. "5.0" fails although 50 is greater, so a value that
  // is no whole number matches nothing. A missing target behaves like an empty text, and ordering
  // a model name against a number never matches in these cases.
  struct {
    MatchTarget target;
    MatchOperation operation;
    const char* value;
    bool matches;
  } cases[] = {
      {MatchTarget::DeviceModel, MatchOperation::Equals, "ACME phone 7", true},
      {MatchTarget::DeviceModel, MatchOperation::Equals, "Acme", false},
      {MatchTarget::GraphicDeviceName, MatchOperation::Contains, "400", true},
      {MatchTarget::OperatingSystem, MatchOperation::StartsWith, "android", true},
      {MatchTarget::OperatingSystem, MatchOperation::StartsWith, "os", false},
      {MatchTarget::GraphicShaderLevel, MatchOperation::GreaterOrEquals, "50", true},
      {MatchTarget::GraphicShaderLevel, MatchOperation::GreaterOrEquals, "5.0", false},
      {MatchTarget::GraphicShaderLevel, MatchOperation::Greater, "50", false},
      {MatchTarget::GraphicShaderLevel, MatchOperation::LessOrEquals, "50", true},
      {MatchTarget::GraphicShaderLevel, MatchOperation::Less, "51", true},
      {MatchTarget::DeviceModel, MatchOperation::Greater, "1", false},
      {MatchTarget::None, MatchOperation::Equals, "", true},
      {MatchTarget::None, MatchOperation::Contains, "a", false},
      {MatchTarget::None, MatchOperation::Less, "1", false},
      {MatchTarget::DeviceModel, static_cast<MatchOperation>(7), "acme phone 7", false},
  };
  for (auto& c : cases) {
    EXPECT_EQ(::DeviceCapOptOut::IsMatched(c.target, c.value, c.operation), c.matches)
        << NameOf(c.target) << ' ' << NameOf(c.operation) << " '" << c.value << "'";
  }
  // The checks above use EXPECT, so a failed case still gets here and later tests find the old
  // description.
  engine::Device::SetDescription(before);
}

}  // namespace
}  // namespace Kivra
