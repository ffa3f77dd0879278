/*
 * Checks the lists of placeable things that PropManageData keeps for each page of a town. Design
 * tables, the avatar's level and the town that was entered decide what is listed and how many are
 * possible, while the counts come from the shared DataManager, which the tests fill by hand.
 * RefreshDataList builds the lists, calls such as AddFarm update single entries, and List turns
 * the result into short texts. The last test stands apart and covers the register of things being
 * moved.
 */
#include "game/data/player/StorageFacilityData.h"
#include "game/data/town/MovingPropData.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/data/town/production/TreeData.h"
#include "schema/design/Crop.h"
#include "schema/design/Livestock.h"
#include "schema/wire/Ranch.h"
#include "schema/wire/Town.h"
#include "tests/game/data/town/TownTest.h"

namespace {

using enum IdentifierType;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr int kLand = 7;

class PropManageTest : public TownTest {
 protected:
  // Level 12 lies between the limits in the tables: tree 6 needs 13 and the farm row for 20 is out
  // of reach, while the row for 10 counts.
  PropManageTest() { data.MyAvatar->Level = 12; }

  void EnterLand() {
    // TownRef 7 must equal kLand, and BuildRef 55 must have a row in the LandBuilding table, from
    // which the land's lists are filled.
    Enter(kHome, R"({"TownRefList": [{"TownRef": 7, "TownCfgRef": 1003, "IsNftLand": true, "BuildRef": 55}]})", kLand);
  }
  // Returns a text such as "1: 2 of 3" for each design: two things are placed, three are allowed.
  std::vector<std::string> List(IdentifierType type, int page) const {
    std::vector<std::string> entries;
    for (const auto& prop : props.GetPropDataList(type, page)) {
      entries.push_back(fmt::format("{}: {} of {}", prop->refId, prop->inFieldCount, prop->possibleCount));
    }
    return entries;
  }

  // Declared before props, so the tables are in place when props is constructed and outlive it.
  DesignTables tables{
      {"Farm", R"({"1": {}, "2": {}})"},
      {"FarmQty", R"({"1": {"MaxQty": 6}, "10": {"MaxQty": 4}, "20": {"MaxQty": 30}})"},
      {"Tree", R"({"5": {"LevLimit": 3, "QuantityMax": 8}, "6": {"LevLimit": 13, "QuantityMax": 8},
                   "8": {"QuantityMax": 8, "Crystal": 5}})"},
      {"Ranch",
       R"({"1": {"Type": "Milk", "MaxLivestockQty": 4, "LevLimit1": 2, "LevLimit2": 4, "LevLimit3": 6, "CrystalPrice3": 9},
                    "2": {"Type": "Egg", "MaxLivestockQty": 6, "LevLimit1": 20}})"},
      {"Livestock", R"({"3": {"Type": "Milk"}, "4": {"Type": "Egg"}})"},
      {"Artifact", R"({"1": {"SortingOrder": 4, "LevLimit": 2}, "2": {"AssemblyType": "Piece"}})"},
      {"Specialty", R"({"1": {"SortingOrder": 4, "LevLimit": 2}, "2": {"AssemblyType": "Piece"}})"},
      {"Aquarium", R"({"341": {"GroupID": 341, "Grade": 1, "LevLimit": 9}, "342": {"GroupID": 341, "Grade": 2}})"},
      {"Facility", R"({"1": {"LevLimit": 3, "MaxQty": 5}, "2": {"LevLimit": 30, "MaxQty": 5}})"},
      {"LandBuilding",
       R"({"55": {"Buildings": [{"Type": "Farm", "Id": 2, "Num": 9}, {"Type": "Tree", "Id": 5, "Num": 3},
                                                {"Type": "Tree", "Id": 6, "Num": 5}, {"Type": "Ranch", "Id": 2, "Num": 1}]}})"}};
  PropManageData props;
};

TEST_F(PropManageTest, ListsWhatTheHomePageAllows) {
  props.RefreshDataList();
  // At level 12 the rows for 1 and 10 are reached, with 6 and 4, so a higher row does not lower
  // the number.
  EXPECT_THAT(List(Farm, 1), ElementsAre("1: 0 of 6", "2: 0 of 6")) << "the most of all levels reached";
  EXPECT_THAT(List(Tree, 1), ElementsAre("5: 0 of 8", "6: 0 of 0", "8: 0 of 8"));
  // Ranch 1 has three limits, 2, 4 and 6, all reached, so three may stand. Ranch 2 needs level 20
  // and is still listed, with 0.
  EXPECT_THAT(List(Ranch, 1), ElementsAre("1: 0 of 3", "2: 0 of 0"));
  EXPECT_THAT(List(FieldDeco, 1), ElementsAre("1: 0 of 0"));
  EXPECT_THAT(List(SpecialtyMaker, 1), ElementsAre("1: 0 of 0"));
  // Design 342 belongs to group 341 as its second grade and gets no entry of its own.
  EXPECT_THAT(List(Aquarium, 1), ElementsAre("341: 0 of 1"));
  EXPECT_THAT(List(Facility, 1), ElementsAre("1: 0 of 5", "2: 0 of 0"));
  // Both keys fit the level limit 2 times 10,000 plus the sorting order 4. Makers get 15,000,000
  // on top.
  EXPECT_EQ(props.GetPropDataList(FieldDeco, 1)[0]->sortKey, 20'004);
  EXPECT_EQ(props.GetPropDataList(SpecialtyMaker, 1)[0]->sortKey, 15'020'004);
  EXPECT_THAT(List(Farm, kLand), IsEmpty());

  Enter(kHome + 1);
  props.RefreshDataList();
  EXPECT_THAT(List(Farm, 1), IsEmpty()) << "another player's town";
}

TEST_F(PropManageTest, ListsWhatALandAllows) {
  EnterLand();
  props.RefreshDataList();
  EXPECT_THAT(List(Farm, kLand), ElementsAre("2: 0 of 9"));
  // The row allows 3 of tree 5 and 5 of tree 6, yet both show 5. The limit of level 13 for tree 6
  // does not count on a land.
  EXPECT_THAT(List(Tree, kLand), ElementsAre("5: 0 of 5", "6: 0 of 5")) << "the last entry counts for all";
  EXPECT_THAT(List(Ranch, kLand), ElementsAre("2: 0 of 1"));
  EXPECT_THAT(List(Livestock, kLand), ElementsAre("4: 0 of 0")) << "hens, for which there is no ranch yet";
  // Facilities are looked up on page 1 although the player stands on page 7.
  EXPECT_THAT(List(Facility, 1), ElementsAre("1: 0 of 5", "2: 0 of 0"));
}

TEST_F(PropManageTest, CountsWhatStandsThere) {
  props.AddFarm(*blueprints.Farm->Item(1), 1);
  for (int number : {1, 2}) {
    data.Farms[number] = std::make_shared<FarmData>();
    data.Farms[number]->Set(number, 1, 1, 0);
  }
  // The farms are still in data.Farms, so these calls count both again. A counter that went down
  // by one would not give 2.
  props.RemoveFarm(1, 1);
  props.RemoveFarm(2, 1);
  EXPECT_THAT(List(Farm, 1), ElementsAre("1: 2 of 6"));
  data.Farms.clear();
  props.AddFarm(*blueprints.Farm->Item(1), 1);
  EXPECT_THAT(List(Farm, 1), ElementsAre("1: 0 of 6")) << "the same entry, counted anew";

  auto ranch = data.Ranches[1] = std::make_shared<RanchData>();
  ranch->Set(1, 1, 1);
  ranch->SetState(Kivra::RanchState::Normal, {});
  data.Livestocks.push_back(std::make_shared<LivestockData>());
  data.Livestocks[0]->Set(1, 3, 1, {}, 1);
  props.RefreshLivestockData(1);
  // One animal of design 3 stands there, and the one milk ranch has room for 4. No egg ranch
  // stands, hence 0 for design 4.
  EXPECT_THAT(List(Livestock, 1), ElementsAre("3: 1 of 4", "4: 0 of 0"));
}

TEST_F(PropManageTest, ATownThatIsPutUpIsCountedOnceItStands) {
  const auto& plot = *blueprints.Farm->Item(1);
  // From here until RefreshDataList, AddFarm leaves the lists alone. The refresh then counts the
  // farm, and later calls work on single entries again.
  props.WaitForRefresh();
  data.Farms[1] = std::make_shared<FarmData>();
  data.Farms[1]->Set(1, 1, 1, 0);
  props.AddFarm(plot, 1);
  EXPECT_THAT(List(Farm, 1), IsEmpty());
  props.RefreshDataList();
  EXPECT_THAT(List(Farm, 1), ElementsAre("1: 1 of 6", "2: 0 of 6"));
  data.Farms.clear();
  props.AddFarm(plot, 1);
  EXPECT_THAT(List(Farm, 1), ElementsAre("1: 0 of 6", "2: 0 of 6"));
}

TEST_F(PropManageTest, BadgesCountWhatCostsNoCrystals) {
  auto ranches = [&](int count) {
    data.Ranches.clear();
    for (int i = 0; i < count; ++i) {
      data.Ranches[i] = std::make_shared<RanchData>();
      data.Ranches[i]->Set(i, 1, 1);
    }
    props.RefreshDataList();
    return props.GetNewCount(Ranch, 1);
  };
  // The price matters once the third ranch is the next to be placed: 3 - 0 and 3 - 1 still include
  // it, but with two standing the result is 0.
  EXPECT_EQ(ranches(0), 3);
  EXPECT_EQ(ranches(1), 2);
  EXPECT_EQ(ranches(2), 0) << "the third is bought";
  EXPECT_EQ(ranches(4), 0);
  EXPECT_EQ(props.GetNewCount(Tree, 1), 8) << "without the one for crystals";
  EXPECT_EQ(props.GetNewCount(Facility, 1), 5);

  data.MyAvatar->Facility = std::make_shared<StorageFacilityData>();
  auto stored = std::make_shared<StorageFacilityItemData>();
  stored->RefID = 1, stored->Count = 2, stored->TownRef = 1;
  data.MyAvatar->Facility->Items[1] = stored;
  // Five are possible and two lie in storage, so 5 - 2 = 3. No refresh is needed after the storage
  // has changed.
  EXPECT_EQ(props.GetNewCount(Facility, 1), 3) << "two wait in the storage";
  // Two farm designs with 6 each, 8 trees, 1 aquarium and 3 facilities. Ranches add nothing,
  // because four are left from the last call above.
  EXPECT_EQ(props.GetAllNewCount(), 6 + 6 + 8 + 1 + 3);
}

TEST_F(PropManageTest, AThingIsMovedOnce) {
  MovingPropData moving;
  InstanceID id{Farm, 5, 1};
  moving.InsertMovingData(id, 1, 10);
  // The first entry for an ID wins, so RefID stays 10 until it is removed.
  moving.InsertMovingData(id, 1, 20);
  EXPECT_EQ(moving.FindMovingPropInfo(id)->RefID, 10);
  EXPECT_FALSE(moving.FindMovingPropInfo({Farm, 5, 2}));
  moving.RemoveMovingData(id);
  // Removing an ID that is no longer there must do nothing.
  moving.RemoveMovingData(id);
  EXPECT_FALSE(moving.FindMovingPropInfo(id));
}

}  // namespace
