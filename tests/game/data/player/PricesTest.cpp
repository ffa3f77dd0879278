/*
 * Checks the prices and earnings that DataHelper computes from the design tables: crystals for
 * skipped time and missing items, aquarium income, the price of the next animal and the next grade
 * of a building. Most cases sit on either side of a limit, where a different rounding would show.
 * The animal price also reads the town, ranches and livestock held by the DataManager singleton,
 * so that test fills them first and clears them at the end.
 */
#include "game/data/player/Prices.h"

#include "engine/platform/time/Clock.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Building.h"
#include "schema/design/Livestock.h"
#include "schema/wire/TownBag.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"

#include <gtest/gtest.h>

namespace {

class PricesTest : public engine::EngineTest {
 protected:
  engine::DateTime now = engine::Clock::LocalNow();
};

TEST_F(PricesTest, AWaitCostsByItsLength) {
  DesignTables tables{{"TimeCost", R"({"1": {"Crystal": 2, "FactoryProductionTime": 5, "LetterTime": 60},
                                       "2": {"Crystal": 6, "FactoryProductionTime": 30, "LetterTime": 120},
                                       "3": {"Crystal": 10, "FactoryProductionTime": 60, "LetterTime": 180}})"}};
  // The price comes from the first row whose time covers the wait: 5 minutes fit row 1, 5.02 need
  // row 2. A wait that is over costs nothing, and 61 minutes, longer than the last row, also give
  // 0.
  struct {
    double minutes;
    int crystals;
  } cases[] = {{-1, 0}, {0, 0}, {4.5, 2}, {5, 2}, {5.02, 6}, {60, 10}, {61, 0}};
  for (auto& c : cases) {
    EXPECT_EQ(DataHelper::CalcCrystalOnSkipFactoryProduct(now.AddMinutes(c.minutes)), c.crystals) << c.minutes;
  }
  EXPECT_EQ(DataHelper::CalcCrystalOnSkipLetterWaiting(now.AddMinutes(60)), 2) << "each wait has its own column";
}

TEST_F(PricesTest, MissingItemsCostTheirCrystals) {
  DesignTables tables{{"Stuff", R"({"1": {"CrystalCost": 3}})"}};
  // At 3 crystals each, 715827882 pieces cost 2147483646, which still fits an int; a larger
  // product stops at 2147483647 instead of wrapping round. Reference 0, the unknown item 2 and
  // counts below one cost nothing.
  struct {
    int item;
    std::int64_t count;
    int crystals;
  } cases[] = {
      {1, 2, 6}, {1, 0, 0}, {1, -1, 0}, {0, 2, 0}, {2, 2, 0}, {1, 715827882, 2147483646}, {1, 1ll << 40, 2147483647}};
  for (auto& c : cases) EXPECT_EQ(DataHelper::CalcCrystalOnItemPrice(c.item, c.count), c.crystals) << c.count;
}

TEST_F(PricesTest, AnAquariumEarnsUntilItIsFull) {
  // Whole minutes count and the fraction is dropped at the end: 10 + 7 * 2.5 = 27.5 gives 27.
  EXPECT_EQ(DataHelper::CalcAquariumReward(10, now.AddMinutes(-7.9), 2.5f, 30), 27);
  EXPECT_EQ(DataHelper::CalcAquariumReward(10, now.AddMinutes(-8), 2.5f, 30), 30);
  EXPECT_EQ(DataHelper::CalcAquariumReward(10, now.AddMinutes(-800), 2.5f, 30), 30);
  // The missing 20 take 20 / 3 minutes, rounded up to 7, counted from five minutes ago.
  EXPECT_EQ(DataHelper::CalcAquariumMaxRewardTime(10, now.AddMinutes(-5), 3, 30), now.AddMinutes(2));
  EXPECT_EQ(DataHelper::CalcAquariumMaxRewardTime(10, now, 0, 30), engine::DateTime::MaxValue()) << "it earns nothing";
}

TEST_F(PricesTest, TheNextAnimalCostsMoreWithEachFullRanch) {
  DesignTables tables{{"Ranch", R"({"1": {"Type": "Egg", "MaxLivestockQty": 6}, "2": {"Type": "Milk"}})"},
                      {"Livestock", R"({"1": {"Type": "Egg", "Price1": 10, "Price2": 20, "Price3": 30},
                                        "2": {"Type": "Pork", "Price1": 11, "Price2": 21, "Price3": 31}})"}};
  auto& blueprints = Designs();
  auto& data = DataManager::Instance();
  // Must come first, because the ranches and animals below take the reference of the current town.
  data.NewTown(1, 1, {});
  for (int i : {1, 2, 3}) {
    auto ranch = std::make_shared<RanchData>();
    ranch->TownRefID = data.Town->TownRefID;
    ranch->RanchRef = blueprints.Ranch->Item(i == 3 ? 2 : 1);
    data.Ranches.Add(i, ranch);
  }
  // The servers may send ranches that this client's design tables do not contain.
  auto unknown = std::make_shared<RanchData>();
  unknown->TownRefID = data.Town->TownRefID;
  data.Ranches.Add(4, unknown);

  // Two Egg ranches hold 6 animals each, so the price rises at 6 and at 12. The Milk ranch and the
  // unknown one add no room. No ranch takes Pork, so animal 2 keeps its first price.
  struct {
    int animal, held, price;
  } cases[] = {{1, 0, 10}, {1, 5, 10}, {1, 6, 20}, {1, 11, 20}, {1, 12, 30}, {2, 12, 11}};
  for (auto& c : cases) {
    auto animal = std::make_shared<LivestockData>();
    animal->TownRefID = data.Town->TownRefID;
    animal->LivestockRef = blueprints.Livestock->Item(c.animal);
    // The same animal is entered several times, since just the number held matters.
    data.Livestocks.assign(c.held, animal);
    EXPECT_EQ(DataHelper::CalcCurrentLivestockPrice(*animal->LivestockRef), c.price) << c.held;
  }
  data.ClearTownData();
}

TEST_F(PricesTest, BuildingsGrowGradeByGrade) {
  DesignTables tables{{"House", R"({"5": {"Grade": 1}, "6": {"Grade": 2}})"},
                      {"Shop", R"({"1": {"Grade": 2, "ShopType": "EquipmentShop"},
                                   "2": {"Grade": 2, "ShopType": "FurnitureShop"}})"}};
  // The search goes by grade, not by ID: the house of grade 2 has ID 6.
  EXPECT_EQ(DataHelper::GetNextGradeHouse(1)->ID(), 6);
  EXPECT_FALSE(DataHelper::GetNextGradeHouse(2));
  EXPECT_EQ(DataHelper::GetNextGradeShop(Kivra::Blueprint::ShopType::FurnitureShop, 1)->ID(), 2);
  EXPECT_FALSE(DataHelper::GetNextGradeShop(Kivra::Blueprint::ShopType::FurnitureShop, 2));
}

}  // namespace
