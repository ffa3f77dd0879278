/*
 * Checks the data behind the town's buildings: construction times, numbering, shop displays,
 * coverings inside houses, furniture and statues. Set gives a building its number, interior, town
 * and place, after which lists or states from server records are merged in. Much depends on how
 * entries are matched, by slot, by furniture or by building number, and on whether a missing entry
 * is dropped or kept bare. Shop changes and statue counts also depend on where the player is, so
 * those tests enter another town or page halfway through.
 */
#include "engine/platform/time/Clock.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/BeautyShopData.h"
#include "game/data/town/buildings/FurnitureData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/data/town/buildings/LandmarkData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/data/town/buildings/WareHouseData.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/data/town/buildings/WorshipStatueData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/RanchData.h"
#include "schema/design/Activity.h"
#include "schema/design/Building.h"
#include "schema/wire/ActivityBuilding.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/BeautyShop.h"
#include "schema/wire/Facility.h"
#include "schema/wire/Factory.h"
#include "schema/wire/Interior.h"
#include "schema/wire/Ranch.h"
#include "schema/wire/Shop.h"
#include "tests/game/data/town/TownTest.h"

namespace {

using Kivra::Blueprint::Direction;
using testing::ElementsAre;
using testing::IsEmpty;

class BuildingsTest : public TownTest {};

// Checks when a building counts as being built, and when as ready to be completed.
template <class Building, class State, class SetState>
void ExpectToBeBuilt(SetState setState) {
  // The offsets are taken from one reading of the time. At 0 seconds the work is over, so waiting
  // to be built and waiting to be completed never hold together. One building goes through all the
  // cases, so its state and time have to be replaced on each call.
  auto now = NetworkManager::Instance().Now();
  struct {
    State state;
    double seconds;
    bool isBuilt, isComplete;
  } cases[] = {{State::WaitForBuild, 1, true, false},
               {State::WaitForBuild, 0, false, true},
               {State::WaitForBuild, -1, false, true},
               {State::Normal, 1, false, false},
               {State::Normal, -1, false, false}};
  Building building;
  for (auto& c : cases) {
    setState(building, c.state, now.AddSeconds(c.seconds));
    EXPECT_EQ(building.IsWaitForBuild(), c.isBuilt) << typeid(Building).name() << " in " << c.seconds;
    EXPECT_EQ(building.IsWaitForBuildComplete(), c.isComplete) << typeid(Building).name() << " in " << c.seconds;
  }
}

TEST_F(BuildingsTest, AreBuiltAndThenWaitToBeCompleted) {
  // The buildings take state and time in a different order. These two adapters hide that, and they
  // are generic because each building has a state type of its own.
  auto setState = [](auto& building, auto state, auto buildAt) { building.SetState(state, buildAt); };
  auto setBuildingState = [](auto& building, auto state, auto buildAt) { building.SetBuildingState(buildAt, state); };
  ExpectToBeBuilt<FacilityData, Kivra::FacilityState>(setState);
  ExpectToBeBuilt<FactoryData, Kivra::FactoryState>(setState);
  ExpectToBeBuilt<RanchData, Kivra::RanchState>(setState);
  ExpectToBeBuilt<AquariumData, Kivra::AquariumState>(setBuildingState);
  ExpectToBeBuilt<BeautyShopData, Kivra::BeautyShopState>(setBuildingState);
}

TEST_F(BuildingsTest, KeepTheirNumberThroughAllGrades) {
  // Both rows belong to group 341. The building is numbered by its group and keeps that number
  // when upgraded, whereas the interior and the music follow the row.
  DesignTables tables{
      {"Aquarium", R"({"341": {"GroupID": 341, "BGM": "Small"}, "342": {"GroupID": 341, "BGM": "Big"}})"}};
  AquariumData aquarium;
  aquarium.Set(341, 341, 3, Cell(-4, 30), Direction::East);
  EXPECT_EQ(aquarium.BuildingId, (InstanceID{IdentifierType::Aquarium, 341, 0}));
  EXPECT_EQ(aquarium.InteriorId, (InstanceID{IdentifierType::AquariumInterior, 341, 0}));
  EXPECT_EQ(aquarium.LocalGridPos, GridPos(-4, 30));
  EXPECT_EQ(aquarium.TownRefID, 3);
  EXPECT_EQ(aquarium.BGM, "Small");

  aquarium.SetAquariumRefID(342);
  EXPECT_EQ(aquarium.BuildingId.No(), 341);
  EXPECT_EQ(aquarium.InteriorId, (InstanceID{IdentifierType::AquariumInterior, 342, 0}));
  EXPECT_EQ(aquarium.BGM, "Big");

  // An unknown row clears the reference and does not keep the previous grade, so it has to be
  // checked before use.
  aquarium.SetAquariumRefID(999);
  EXPECT_FALSE(aquarium.AquariumRef);
}

TEST_F(BuildingsTest, AreNumberedByTheirKind) {
  using enum IdentifierType;
  auto expect = [](const BuildingData& building, InstanceID buildingID, InstanceID interiorID) {
    EXPECT_EQ(building.BuildingId, buildingID) << buildingID.ToString();
    EXPECT_EQ(building.InteriorId, interiorID) << buildingID.ToString();
    EXPECT_EQ(building.TownRefID, 3);
  };
  auto pos = Cell(1, 2);
  // Set returns the building itself, and the temporary lives until the end of the statement, long
  // enough for the check.
  expect(HouseData().Set(5, 6, 3, pos, Direction::South), {House, 5}, {HouseInterior, 6});
  expect(ShopData().Set(5, 6, 3, pos, Direction::South), {Shop, 5}, {ShopInterior, 6});
  expect(BeautyShopData().Set(5, 6, 3, pos, Direction::South), {BeautyShop, 5}, {BeautyShopInterior, 6});
  // Landmarks, warehouses and statues have no interior of their own: the 6 is dropped and the
  // plain interior kind remains.
  expect(LandmarkData().Set(5, 6, 3, pos, Direction::South), {Landmark, 5}, {BuildingInterior});
  expect(WareHouseData().Set(5, 6, 3, pos, Direction::South), {WareHouse, 5}, {BuildingInterior});
  expect(WorshipStatueData().Set(5, 6, 3, pos, Direction::South), {WorShipStatue, 5}, {BuildingInterior});

  HouseInteriorData room;
  // The town given last becomes the third part of both numbers.
  room.Set(5, 6, 3);
  EXPECT_EQ(room.BuildingId, (InstanceID{House, 5, 3})) << "a room knows its page by its number";
  EXPECT_EQ(room.InteriorId, (InstanceID{HouseInterior, 6, 3}));
}

// -- Shops ---------------------------------------------------------------------------------------

TEST_F(BuildingsTest, AShopHasChangedUntilThePlayerHasLookedAtItsDisplay) {
  // The time of the last display seen is kept in the local store under the shop's second number,
  // 11. One left by an earlier run would make the display look old.
  data.Local->SetShopUpdateTime("11", {});  // as on a new device
  ShopData shop;
  shop.Set(1, 11, 1, Cell(0, 0), Direction::South);
  auto today = Now().AddHours(1), tomorrow = today.AddDays(1);
  auto items = RecordsOf<Kivra::ShopItem>(R"([{"SlotNo": 1}, {"SlotNo": 2}, {"SlotNo": 2}])");

  // An empty end time means that there is no display, even though items come with it.
  shop.SetShopDpItems(items, engine::DateTime());
  EXPECT_FALSE(shop.ShopChanged()) << "there is no display";
  shop.SetShopDpItems(items, today);
  EXPECT_TRUE(shop.ShopChanged());
  // This records that the player has looked. The same end time then stays quiet, and a different
  // one announces a change again.
  shop.SetShopChanged(false);
  shop.SetShopDpItems(items, today);
  EXPECT_FALSE(shop.ShopChanged()) << "it is still the same";
  shop.SetShopDpItems(items, tomorrow);
  EXPECT_TRUE(shop.ShopChanged());

  // Away from home a display is taken over with its items but is not announced as changed.
  Enter(kHome + 1);
  ShopData elsewhere;
  elsewhere.Set(1, 12, 1, Cell(0, 0), Direction::South);
  elsewhere.SetShopDpItems(items, today);
  EXPECT_FALSE(elsewhere.ShopChanged());
  EXPECT_EQ(elsewhere.DpItems.size(), 3u);

  // Two items share slot 2, and both are marked with the buyer. The shop holds the same item
  // objects as the test, so the change shows in the list made above.
  elsewhere.SetShopDpItemState(2, Kivra::ShopItemState::SoldOut, 9);
  EXPECT_THAT((std::vector{items[0]->BuyerId(), items[1]->BuyerId(), items[2]->BuyerId()}), ElementsAre(0, 9, 9));
}

// -- Houses --------------------------------------------------------------------------------------

// Returns the covering in each slot as a text such as "1:500 2:0".
template <class Covering>
std::string Text(const std::vector<std::shared_ptr<Covering>>& slots) {
  std::string text;
  for (const auto& slot : slots)
    text += fmt::format("{}{}:{}", text.empty() ? "" : " ", slot->SlotNo(), slot->FurnitureRef());
  return text;
}

TEST_F(BuildingsTest, FloorsAndWallsAreCoveredSlotBySlot) {
  DesignTables tables{{"House", R"({"5": {"LinoleumSlotCount": 3, "WallPaperSlotCount": 0}})"}};
  HouseInteriorData room;
  room.Set(5, 5, 1);
  room.SetLinoleums(
      RecordsOf<Kivra::Linoleum>(R"([{"SlotNo": 1, "FurnitureRef": 10}, {"SlotNo": 2, "FurnitureRef": 10}])"));
  // New coverings are merged by slot: slot 2 changes from 10 to 20, and slot 9 is added at the end
  // although the house has three slots.
  room.AddLinoleums(
      RecordsOf<Kivra::Linoleum>(R"([{"SlotNo": 2, "FurnitureRef": 20}, {"SlotNo": 9, "FurnitureRef": 30}])"));
  EXPECT_EQ(Text(room.LinoleumList), "1:10 2:20 9:30");
  room.RemoveLinoleumByRef(20);
  EXPECT_EQ(Text(room.LinoleumList), "1:10 2:0 9:30") << "a bare slot keeps its place";
  // The list is made anew from the slot count in the House table, so slots 1 to 3 are covered and
  // slot 9 is gone. With a count of 0 the wallpaper list below stays empty.
  room.SetAllLinoleumByRef(40);
  EXPECT_EQ(Text(room.LinoleumList), "1:40 2:40 3:40");
  room.SetAllWallpaperByRef(40);
  EXPECT_THAT(room.WallpaperList, IsEmpty());
}

TEST_F(BuildingsTest, PartitionsAreTakenAwayWithTheirSlots) {
  HouseInteriorData room;
  auto partitions = [](const char* json) { return RecordsOf<Kivra::Partition>(json); };
  // Slot 0 is taken in like the others here, and three partitions share the same furniture for the
  // removal at the end.
  room.AddParitions(partitions(R"([{"SlotNo": 3, "FurnitureRef": 1}, {"SlotNo": 4, "FurnitureRef": 2},
                                   {"SlotNo": 0, "FurnitureRef": 2}, {"SlotNo": 5, "FurnitureRef": 2}])"));
  // A furniture number of 0 takes the partition in slot 3 away, and no bare slot is left as it
  // would be on a floor. The entry for slot 0 neither removes the one there nor adds another.
  room.AddParitions(partitions(R"([{"SlotNo": 3, "FurnitureRef": 0}, {"SlotNo": 0, "FurnitureRef": 0}])"));
  EXPECT_EQ(Text(room.PartitionList), "4:2 0:2 5:2");
  // All three go at once, including neighbours in the list and the one in slot 0.
  room.RemoveParitionByRef(2);
  EXPECT_EQ(Text(room.PartitionList), "");
}

TEST_F(BuildingsTest, FurnitureStandsOnFurniture) {
  DesignTables tables{{"Furniture", R"({"8": {"Area": {"X": 1, "Y": 2, "Z": 0.5}}})"}};
  FurnitureData lamp;
  // Without a design row there is no area to read, and the height is 0.
  EXPECT_EQ(lamp.ObjHeight(), 0);
  lamp.Set({IdentifierType::Furniture, 1}, 8);
  EXPECT_FLOAT_EQ(lamp.ObjHeight(), 0.5f);
  // X and Y give the cell, while Z is the height in tenths: -15 becomes -1.5. Setting a bare cell
  // afterwards puts the height back to 0, so nothing of the old place remains.
  lamp.SetPos(*RecordOf<Kivra::GrPos3>(R"({"X": 3, "Y": -4, "Z": -15})"), Direction::North);
  EXPECT_EQ(lamp.GridPos, GridPos(3, -4));
  EXPECT_FLOAT_EQ(lamp.PlaceHeight, -1.5f);
  lamp.SetPos(GridPos(1, 1), Direction::North);
  EXPECT_EQ(lamp.PlaceHeight, 0);
}

// -- Statues -------------------------------------------------------------------------------------

TEST_F(BuildingsTest, StatuesAreCountedByKind) {
  WorShipStatueSaveData statues;
  // The change carries the new total and not a difference. Kind 1 is told 2 and later 5, and the
  // result is 5, not 7.
  auto own = [&](int kind, int count) {
    Kivra::AvatarActBuildingChangeBase change;
    change.SetBuildingRef(kind);
    change.SetNewItemCount(count);
    statues.AddAvatarActBuilding(change);
  };
  own(1, 2), own(2, 1), own(1, 5);
  EXPECT_EQ(statues.GetCount(1), 5);
  EXPECT_EQ(statues.GetCount(2), 1);
  EXPECT_EQ(statues.GetCount(3), 0);

  // Placed statues are removed by building number but counted by kind. Two of kind 8 stand
  // outside; removing number 2 leaves one, and the unknown number 3 changes nothing.
  for (auto& placed :
       RecordsOf<Kivra::ActBuilding>(R"([{"BuildingNo": 1, "BuildingRef": 8}, {"BuildingNo": 2, "BuildingRef": 8}])")) {
    statues.OnOutActBuildingAdd(placed);
  }
  statues.OnOutActBuildingRemove(2);
  statues.OnOutActBuildingRemove(3);
  EXPECT_EQ(statues.GetOutNum(8), 1);

  // The count looks at where the player is when asked. It is 2 at first and 0 after each move,
  // though the statues themselves have not been touched.
  statues.InitAll({"0xa", "0xb"});
  EXPECT_EQ(statues.GetALLCount(), 2);
  Enter(kHome, R"({"TownRefList": [{"TownRef": 7, "IsNftLand": true}]})", 7);
  EXPECT_EQ(statues.GetALLCount(), 0) << "not on another page";
  Enter(kHome + 1);
  EXPECT_EQ(statues.GetALLCount(), 0) << "not in another town";
}

TEST_F(BuildingsTest, TheLastAnswerTellsWhatCanBeWorshipped) {
  DesignTables tables{{"ActivityBuilding", R"({"6": {"Exterior": "Statue"}})"}};
  WorShipStatueSaveData statues;
  EXPECT_FALSE(statues.CanWorshipStatue());
  EXPECT_EQ(statues.CfID(), 0);
  // With no statue chosen the end time is the present. Two separate readings of the clock are
  // compared, so this holds only while the test clock stands still.
  EXPECT_EQ(statues.NowEndTime(), engine::Clock::LocalNow());
  // Two objects feed the answers: the chosen statue gives the design number, and the server's last
  // reply gives the permission and both counts.
  statues.NowWorShipData = std::make_shared<WorshipStatueData>();
  statues.NowWorShipData->SetWorshipStatueDataRefID(6);
  statues.NowavatarWorshipStatueQuery = RecordOf<Kivra::AvatarWorshipStatueQueryAck>(
      R"({"CanWorshipStatue": true, "WorshipStatueCount": 2, "MaxWorshipStatueCount": 3})");
  EXPECT_EQ(statues.CfID(), 6);
  EXPECT_TRUE(statues.CanWorshipStatue());
  EXPECT_EQ(statues.GetHasWorShipNum(), 2);
  EXPECT_EQ(statues.GeMaxWorShipNum(), 3);
}

}  // namespace
