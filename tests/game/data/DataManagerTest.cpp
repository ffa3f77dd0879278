/*
 * Drives the shared DataManager through towns, houses, production and rooms, checking how it
 * stores things and finds them again. Buildings sit in one map keyed by InstanceID, and adding a
 * number that is already there returns the existing entry. Counts and searches go over collections
 * that the tests fill by hand, and select by design number, page, state or type. The manager
 * outlives each test, so state that survives the fixture's unloading has to be reset by the test
 * itself.
 */
#include "game/data/DataManager.h"

#include "game/data/chat/AssociationChatData.h"
#include "game/data/chat/ChatMessage.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/RoadShopAdvertData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/data/town/buildings/WorshipStatueData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/data/town/production/TreeData.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/design/Livestock.h"
#include "schema/wire/Ranch.h"
#include "schema/wire/RoadShop.h"
#include "schema/wire/TownBag.h"
#include "schema/wire/Tree.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/Records.h"

namespace {

using engine::DateTime;
using Kivra::Blueprint::RanchType;
using Kivra::Blueprint::ShopType;

class DataManagerTest : public engine::EngineTest {
 protected:
  ~DataManagerTest() override {
    // The manager is a singleton and would otherwise carry the town and the player's data into the
    // next test.
    data_.UnloadTown(false);
    data_.UnloadGame();
  }
  void EnterTown(std::int64_t townID, std::int32_t page) {
    data_.NewTown(townID, page, *RecordOf<Kivra::TownBag>());
    data_.Town->TownRefID = page;
  }
  // Returns a thing with this design number on a land of the town.
  template <class T, class Design>
  static std::shared_ptr<T> Make(std::shared_ptr<Design> T::* design, int refID, int page) {
    // The member pointer names the field that holds the design record, so one helper serves trees,
    // ranches, factories and livestock.
    auto thing = std::make_shared<T>();
    auto record = std::make_shared<Design>();
    record->SetID(refID);
    (*thing).*design = record;
    thing->TownRefID = page;
    return thing;
  }

  DesignTables tables_;
  DataManager& data_ = DataManager::Instance();
};

TEST_F(DataManagerTest, KeepsABuildingUnderItsNumber) {
  auto shop = data_.AddShop(3);
  EXPECT_EQ(data_.AddShop(3), shop);
  EXPECT_NE(data_.AddShop(4), shop);
  // The second argument makes no difference to AddWorShip, but it is part of what tells
  // AddWorShipTown's entries apart.
  EXPECT_EQ(data_.AddWorShip(5, 2), data_.AddWorShip(5, 3));
  EXPECT_NE(data_.AddWorShipTown(5, 2), data_.AddWorShipTown(5, 3));

  auto aquarium = std::make_shared<AquariumData>();
  // An entry of another type sits under the shop's key. AddShop returns null for it and leaves it
  // in the map, so callers must be ready for null.
  data_.Buildings[{IdentifierType::Shop, 9, 0}] = aquarium;
  EXPECT_FALSE(data_.AddShop(9));
  EXPECT_EQ(data_.Buildings.At({IdentifierType::Shop, 9, 0}), aquarium);
}

TEST_F(DataManagerTest, KnowsThePlayersOwnHouse) {
  EXPECT_FALSE(data_.IsInMyTown());
  EXPECT_FALSE(data_.IsInAllianceTown());
  // MyHouse needs both a town equal to HomeTownID and a house on the town's current page. Town 71
  // fails the first condition, and the house on page 2 fails the second.
  data_.NewMyAvatar(7)->HomeTownID = 70;
  EnterTown(71, 1);
  data_.AddHouse(1, 1);
  EXPECT_FALSE(data_.MyHouse) << "somebody else's town";
  EnterTown(70, 1);
  auto elsewhere = data_.AddHouse(1, 2);
  elsewhere->TownRefID = 2;
  EXPECT_FALSE(data_.MyHouse) << "another page";
  auto house = data_.AddHouse(1, 1);
  house->TownRefID = 1;
  EXPECT_TRUE(data_.IsInMyTown());
  EXPECT_EQ(data_.MyHouse, house);
  EXPECT_EQ(data_.GetHouse(), house);
  // A TownRefID of -1 marks the alliance town.
  data_.Town->TownRefID = -1;
  EXPECT_TRUE(data_.IsInAllianceTown());
}

TEST_F(DataManagerTest, ForgetsWhatBelongsToTheTownAndTheGame) {
  data_.Awake();
  EXPECT_TRUE(data_.Blackboard->GetVar("Math"));
  data_.NewMyAvatar(7);
  EXPECT_EQ(data_.NewMyAvatar(7), data_.MyAvatar);
  data_.SetSceneDataToBlackboard();
  EXPECT_TRUE(data_.Blackboard->GetVar("MyAvatar"));
  data_.NewBlockedAvatars({1, 2});
  EnterTown(70, 1);
  data_.SetCurrentScene(70, 1, {}, 0, {IdentifierType::HouseInterior, 4, 0}, 4, 7);
  EXPECT_FALSE(data_.IsOutdoor());
  data_.Farms[1] = std::make_shared<FarmData>();
  data_.AssociationChat->Add(8, "Ada", "Who comes fishing?", 3, ChatType::Association, DateTime(2026, 1, 1), {}, {});

  // After true the town and its farms are still there. After false they are gone, along with the
  // current scene and the association chat, while the avatar's number remains.
  data_.UnloadTown(true);
  EXPECT_TRUE(data_.Town);
  EXPECT_EQ(data_.Farms.size(), 1u);
  data_.UnloadTown(false);
  EXPECT_FALSE(data_.Town);
  EXPECT_TRUE(data_.Farms.empty());
  EXPECT_TRUE(data_.IsOutdoor());
  EXPECT_EQ(data_.MyAvatarID, 7);
  EXPECT_EQ(data_.AssociationChat->Buffer.GetCount(), 0);

  data_.RoadShopAdvert->PaperItems = RecordOf<Kivra::RoadShopAdvertPaper>(R"({"ExpireAt": "2026-01-01T13:00:00"})");
  data_.SystemChat.push_back(std::make_shared<ChatMessage>());
  // The chat's screen puts back the lines that it held.
  data_.AssociationChat->Add(8, "Ada", "Who comes fishing?", 3, ChatType::Association, DateTime(2026, 1, 1), {}, {});
  data_.UnloadGame();
  EXPECT_TRUE(data_.RoadShopAdvert->IsCacheExpired()) << "the next player has their own paper";
  EXPECT_TRUE(data_.SystemChat.empty());
  EXPECT_EQ(data_.AssociationChat->Buffer.GetCount(), 0);
  EXPECT_EQ(data_.MyAvatarID, 0);
  EXPECT_FALSE(data_.MyAvatar);
  EXPECT_FALSE(data_.Blackboard);
  EXPECT_TRUE(data_.Avatars.empty());
  EXPECT_TRUE(data_.Account);
  EXPECT_EQ(data_.BlockedAvatars.size(), 2u);
  // The blocked list survives UnloadGame, and so the fixture's teardown too; emptying it here
  // keeps it out of later tests.
  EXPECT_TRUE(data_.NewBlockedAvatars({}).empty());
}

TEST_F(DataManagerTest, CountsWhatStandsInTheTown) {
  // Tree 0 stands on page 2, trees 1 and 2 on page 1. Tree 1 dies, so one tree counts on page 1,
  // yet the dead one still counts for helper 99.
  for (int i = 0; i < 3; ++i) data_.Trees[i] = Make(&TreeData::TreeRef, 5, i == 0 ? 2 : 1);
  data_.Trees[1]->SetTreeState(Kivra::TreeState::Dead, {}, 0, 99);
  EXPECT_EQ(data_.GetTreeCount(5, 1), 1);
  EXPECT_EQ(data_.GetTreeHelpedCount(99), 1);

  for (int i = 0; i < 3; ++i) data_.Ranches[i] = Make(&RanchData::RanchRef, 5, i == 0 ? 2 : 1);
  // Ranch 0 is on page 2, ranch 1 on page 1 still waits to be built, and ranch 2 on page 1 is
  // finished. Counting by page finds 1 and 2, counting by state finds 0 and 2, and the limit of 4
  // comes from ranch 2 alone.
  for (auto& [id, ranch] : data_.Ranches) {
    ranch->RanchRef->SetType(RanchType::Milk);
    ranch->RanchRef->SetMaxLivestockQty(4);
    ranch->RanchState = id == 1 ? Kivra::RanchState::WaitForBuild : Kivra::RanchState::Normal;
  }
  EXPECT_EQ(data_.GetRanchCount(5, 1), 2);
  EXPECT_EQ(data_.GetRanchCount(5, Kivra::RanchState::Normal, 1), 2) << "on all pages";
  EXPECT_EQ(data_.GetLivestockLimitCount(RanchType::Milk, 1), 4);
  EXPECT_EQ(data_.GetLivestockLimitCount(RanchType::Egg, 1), 0);

  data_.Factories[8] = Make(&FactoryData::FactoryRef, 5, 1);
  data_.Factories[8]->FactoryID = 8;
  EXPECT_EQ(data_.GetFactoryIDFromRefID(5, 1), std::vector<std::int64_t>{8});
  EXPECT_TRUE(data_.GetFactoryIDFromRefID(5, 2).empty());

  for (int i = 0; i < 3; ++i) {
    data_.Livestocks.push_back(Make(&LivestockData::LivestockRef, 6, i == 0 ? 2 : 1));
    data_.Livestocks.back()->RanchNo = 4;
    data_.Livestocks.back()->AnimalNo = static_cast<std::int16_t>(i);
  }
  EXPECT_EQ(data_.GetLivestockCount(6, 1, false), 2);
  EXPECT_EQ(data_.GetLivestockCount(6, 1, true), 3);
  // The number is cut to the 16 bits of AnimalNo: 0x10002 becomes 2, which finds the third animal.
  EXPECT_EQ(data_.GetLivestock(4, 0x10002), data_.Livestocks[2]);
  EXPECT_FALSE(data_.GetLivestock(5, 2));
}

TEST_F(DataManagerTest, KnowsWhenTheLastOneIsDue) {
  EXPECT_EQ(data_.GetLastCropGrowAt(), DateTime());
  for (int i = 1; i < 4; ++i) {
    data_.Farms[i] = std::make_shared<FarmData>();
    // The times are 1, 500 and 3, so the latest belongs to neither the first nor the last farm.
    data_.Farms[i]->GrowAt = DateTime(i == 2 ? 500 : i);
  }
  EXPECT_EQ(data_.GetLastCropGrowAt(), DateTime(500));

  for (auto type : {ShopType::EquipmentShop, ShopType::FurnitureShop}) {
    // The type doubles as the number, which keeps the two shops apart as separate entries.
    auto shop = data_.AddShop(static_cast<int>(type));
    shop->ShopRef = std::make_shared<Kivra::Blueprint::Shop>();
    shop->ShopRef->SetShopType(type);
    shop->DpExpireAt = DateTime(type == ShopType::EquipmentShop ? 10 : 20);
  }
  EXPECT_EQ(data_.GetClothShopItemsExpireAt(), DateTime(10));
  EXPECT_EQ(data_.GetFurnitureShopItemsExpireAt(), DateTime(20));
}

TEST_F(DataManagerTest, FindsARoomWhenItIsOfTheKind) {
  const InstanceID shopRoom{IdentifierType::ShopInterior, 1, 0}, houseRoom{IdentifierType::HouseInterior, 1, 0};
  auto shop = data_.AddShop(1);
  shop->InteriorId = shopRoom;
  shop->InteriorData = std::make_shared<ShopInteriorData>();
  auto house = data_.AddHouse(1, 2);
  house->TownRefID = 2;
  house->InteriorId = houseRoom;
  house->InteriorData = std::make_shared<HouseInteriorData>();
  EXPECT_EQ(data_.GetInterior<ShopInteriorData>(shopRoom, 1), shop->InteriorData);
  // The room exists but holds a ShopInteriorData, so asking for another type gives null.
  EXPECT_FALSE(data_.GetInterior<HouseInteriorData>(shopRoom, 1));
  EXPECT_EQ(data_.GetInterior<HouseInteriorData>(houseRoom, 2), house->InteriorData);
  EXPECT_FALSE(data_.GetInterior<HouseInteriorData>(houseRoom, 1)) << "on another page";
}

}  // namespace
