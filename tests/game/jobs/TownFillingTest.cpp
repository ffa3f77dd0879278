/*
 * Fills the town's data from bags written as JSON and checks how new records meet the ones already
 * there. Fill creates the town on its first call only; later calls pour another bag into the same
 * town, as happens when the player goes from one land to another. Farms and livestock are kept,
 * statue counts start afresh, and things without a design are passed over.
 */
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/data/town/production/FactorySkinData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/RanchData.h"
#include "game/jobs/town/TownFilling.h"
#include "schema/wire/TownBag.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/GameTest.h"
#include "tests/support/game/Records.h"

#include <gmock/gmock.h>

namespace {

using testing::IsEmpty;
using testing::SizeIs;

class TownFillingTest : public GameTest {
 protected:
  TownFillingTest() {
    data.NewMyAvatar(7);
    // The same number that Fill gives the town, so the player is at home here.
    data.MyAvatar->HomeTownID = 5;
  }
  ~TownFillingTest() override {
    data.ClearTownData();
    data.ClearGameData();
  }
  void Fill(std::string_view json) {
    auto bag = RecordOf<Kivra::TownBag>(json);
    if (!data.Town) data.NewTown(5, 1, *bag);
    TownFilling::Fill(*bag);
  }

  // Houses 31 and 32 share a group, which makes them grades of one house. Skin 10 is the default
  // look of factory 1, and skin 11 is another look for it.
  DesignTables tables{{"Farm", R"({"1": {}, "2": {}})"},
                      {"House", R"({"31": {"GroupID": 3}, "32": {"GroupID": 3}})"},
                      {"FactorySkin", R"({"10": {"Default": true, "Factory": 1}, "11": {"Factory": 1}})"}};
  DataManager& data = DataManager::Instance();
};

}  // namespace

TEST_F(TownFillingTest, KeepsWhatItKnowsAlready) {
  Fill(R"({"FarmList": [{"FarmNo": 1, "FarmRef": 1, "TownRef": 1}, {"FarmNo": 1, "FarmRef": 2, "TownRef": 1}],
           "RanchList": [{"RanchNo": 2, "TownRef": 1, "LivestockList": [{"LivestockNo": 1, "RanchNo": 2}]}]})");
  // Farm 1 came twice in one list but counts once. The pointer is kept to see below that the
  // second bag leaves this very object in place, since others may be holding it.
  auto farm = data.Farms.At(1);
  EXPECT_EQ(data.GetFarmCount(1, 1), 1);
  // The player enters another land. The servers send the things of the first land again.
  Fill(R"({"FarmList": [{"FarmNo": 1, "FarmRef": 2, "TownRef": 1}, {"FarmNo": 2, "FarmRef": 2, "TownRef": 2}],
           "RanchList": [{"RanchNo": 2, "TownRef": 1, "LivestockList": [{"LivestockNo": 1, "RanchNo": 2}]}]})");
  EXPECT_EQ(data.Farms.At(1), farm);
  // Only farm 2 is new; farm 1 and the animal are known from the first bag.
  EXPECT_THAT(data.Farms, SizeIs(2));
  EXPECT_THAT(data.Livestocks, SizeIs(1));
}

TEST_F(TownFillingTest, GivesEverybodyThePlainLooksOfFactories) {
  Fill(R"({"FactorySkinList": [{"SkinRef": 10, "Apply": true}, {"SkinRef": 11, "Apply": true}]})");
  // The bag says that both skins are applied, yet the default one is stored as not applied.
  EXPECT_FALSE(data.FactorySkins.At(10)->Apply) << "it is worn where no other one is";
  EXPECT_TRUE(data.FactorySkins.At(11)->Apply);
}

TEST_F(TownFillingTest, ForgetsTheStatuesOfTheTownBefore) {
  Fill(R"({"ActBuildingList": [{"BuildingNo": 1, "BuildingRef": 8, "TownRef": 1}]})");
  // One statue of design 8 stands in the town. The empty bag that follows has to bring the count
  // back to 0, not leave it as it was.
  EXPECT_EQ(data.WorShipStatueSaveData->GetOutNum(8), 1);
  Fill("{}");
  EXPECT_EQ(data.WorShipStatueSaveData->GetOutNum(8), 0);
}

TEST_F(TownFillingTest, PassesOverWhatNobodyHasDesigned) {
  // There is no house 99 in the tables, and the tables for the other two kinds are not set up here
  // at all. Neither may add a building or break the filling.
  Fill(
      R"({"House": [{"HouseRef": 99, "TownRef": 1}], "Aquarium": {"AquariumRef": 99}, "BeautyShop": {"BeautyShopRef": 99}})");
  EXPECT_THAT(data.Buildings, IsEmpty());
  // All grades of a house are one building.
  Fill(R"({"House": [{"HouseRef": 31, "TownRef": 1}]})");
  Fill(R"({"House": [{"HouseRef": 32, "TownRef": 1}]})");
  EXPECT_THAT(data.Buildings, SizeIs(1));
  // The second bag brings the higher number of the same group, so the building stays one and the
  // interior follows the latest house.
  EXPECT_EQ(data.MyAvatar->HouseInteriorRef, 32);
}
