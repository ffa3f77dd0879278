/*
 * Compares what DataManager and other singletons of the client hold after a login with fixed
 * numbers from the sandbox's world, so a change to that world can change the values expected here.
 * SetUp() enters the town and waits until the client's own requests after the login are done;
 * without that, data that arrives late could be missing. Three tests only read. The fourth also
 * moves the clock on, clears the town's data and configures an empty town in its place.
 */
#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/events/ActivityData.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/events/LadderGameData.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/pets/MyPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageFacilityData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/MissionCenterData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/social/FriendGiftData.h"
#include "game/data/social/LetterData.h"
#include "game/data/social/MailBoxData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/data/town/BoatData.h"
#include "game/data/town/NamePlateData.h"
#include "game/data/town/PackageData.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/BeautyShopData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/data/town/buildings/LandmarkData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/data/town/buildings/WareHouseData.h"
#include "game/data/town/production/ArtifactMixerData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/RanchData.h"
#include "game/data/town/production/TreeData.h"
#include "game/jobs/town/ConfigureTownJob.h"
#include "game/net/NetworkManager.h"
#include "game/services/quests/QuestManager.h"
#include "sandbox/Sandbox.h"
#include "schema/design/Building.h"
#include "schema/design/Factory.h"
#include "schema/design/Livestock.h"
#include "schema/wire/Facility.h"
#include "schema/wire/Factory.h"
#include "schema/wire/TownBag.h"
#include "tests/support/game/PlayedTown.h"

#include <gmock/gmock.h>

namespace {

using testing::IsEmpty;
using testing::SizeIs;

// Tests the client's data after a login: it has all that the sandbox's world has, and is read here as the screens read
// it.
class ModelInSandbox : public PlayedTown {
 protected:
  void SetUp() override {
    PlayedTown::SetUp();
    // The patch gives the player a pet and puts another into the town; the checks of MyPet and
    // FieldPets rest on it.
    Enter(R"({"Player": {"MyPet": {"PetRef": 101}}, "Town": {"FieldPet": {"FieldPetList": [
        {"FieldPetNo": 1, "PetRef": 201, "TownRef": 1, "Pos": {"X": 3, "Y": 6}, "Direction": "South"}]}}})");
    // Waits for the last request that the client sends after a login.
    WaitUntil([&] { return servers->CountOf("AvatarWorshipStatueSbtReq") == 1; });
    // The count rises when the servers get the request, so the client needs a little longer to
    // take in the answer.
    Pass(0.5);
  }

  // Returns the buildings whose class is T or derives from it, in the order of Buildings. The cast
  // gives null for other classes, and with no match the list is empty.
  template <class T>
  std::vector<std::shared_ptr<T>> FindBuildings() const {
    std::vector<std::shared_ptr<T>> found;
    for (const auto& [id, building] : data_.Buildings) {
      if (auto one = std::dynamic_pointer_cast<T>(building)) found.push_back(one);
    }
    return found;
  }

  // Bound before SetUp() logs in, so it relies on the singleton staying the same object while a
  // login fills it.
  DataManager& data_ = DataManager::Instance();
};

}  // namespace

TEST_F(ModelInSandbox, HoldsThePlayer) {
  ASSERT_TRUE(data_.MyAvatar);
  const MyAvatarData& avatar = *data_.MyAvatar;
  EXPECT_EQ(avatar.Nickname.Value(), "Wren");
  EXPECT_EQ(avatar.Level, 10);
  EXPECT_EQ(avatar.Money->Coin(), 2480);
  EXPECT_EQ(avatar.GetStuffCount(50001), 14) << "in the silo";
  EXPECT_EQ(avatar.GetStuffCount(52001), 5) << "in the barn";
  // Asks for exactly the room that is left, the largest amount that must still fit.
  EXPECT_TRUE(avatar.Stuff->CanInsertToStorage(avatar.Stuff->Capacity() - avatar.Stuff->TotalCount()));
  EXPECT_EQ(avatar.Ticket->GetCount(3002), 6);
  EXPECT_THAT(avatar.MailBox->Items, SizeIs(2));
  EXPECT_TRUE(avatar.BoardOrder->GetDeliverableOrder(avatar)) << "corn and carrots are there";
  EXPECT_THAT(avatar.MissionData->Missions, SizeIs(3));
  EXPECT_FALSE(avatar.EventData->EventList.empty());
  EXPECT_TRUE(data_.MyPet);

  const auto& quest = QuestManager::Instance().MainQuestData;
  ASSERT_TRUE(quest);
  EXPECT_EQ(quest->refId, 20006);
  EXPECT_EQ(quest->GetActionSuccessCount(1), 2);
  EXPECT_FALSE(data_.AssoicationData->IsJoinAssoiac());

  // The client asks for the data that the login's answer lacks.
  for (const char* request : {"ActivityBagReq", "IndividualRankingBagReq", "NoticeReq", "GetBattleTicketInfoReq",
                              "AvatarWorshipStatueSbtReq"}) {
    // SetUp() has waited for the last of these, so a count of 0 means a missing request and 2 a
    // repeated one.
    EXPECT_EQ(servers->CountOf(request), 1) << request;
  }
  EXPECT_THAT(servers->Complaints(), IsEmpty());
}

TEST_F(ModelInSandbox, HoldsTheBuildings) {
  ASSERT_TRUE(data_.IsInMyTown());
  EXPECT_EQ(data_.Town->Name.Value(), "Lantern Lake");
  auto house = data_.GetHouse();
  ASSERT_TRUE(house);
  // Compares the pointers: the search must find the very object that MyHouse holds, not an equal
  // copy.
  EXPECT_EQ(house, data_.MyHouse);
  EXPECT_EQ(data_.MyAvatar->HouseInteriorRef, 2);
  EXPECT_EQ(data_.GetHouseInteriorPoint(), 21);
  auto room = data_.GetInterior<HouseInteriorData>(house->InteriorId, house->TownRefID);
  ASSERT_TRUE(room);
  EXPECT_THAT(room->DecoList, SizeIs(4));

  EXPECT_TRUE(data_.ExistShop(Kivra::Blueprint::ShopType::EquipmentShop));
  EXPECT_TRUE(data_.ExistShop(Kivra::Blueprint::ShopType::FurnitureShop));
  // A loop over no shops would pass unnoticed; the two checks of ExistShop() rule that out.
  for (const auto& shop : FindBuildings<ShopData>()) EXPECT_THAT(shop->DpItems, SizeIs(4));
  EXPECT_GT(data_.GetClothShopItemsExpireAt(), NetworkManager::Instance().Now());
  auto aquarium = data_.GetBuilding<AquariumData>();
  ASSERT_TRUE(aquarium);
  EXPECT_THAT(aquarium->InteriorData->FishList, SizeIs(3));
  EXPECT_TRUE(aquarium->InteriorData->SeaFishTank);
  EXPECT_EQ(aquarium->InteriorData->RemainFishReward, 12);
  auto beautyShop = data_.GetBuilding<BeautyShopData>();
  ASSERT_TRUE(beautyShop);
  EXPECT_FALSE(beautyShop->IsWaitForBuild());
  EXPECT_THAT(FindBuildings<WareHouseData>(), SizeIs(2));
  EXPECT_THAT(FindBuildings<LandmarkData>(), SizeIs(1));
  // Covers the whole map, so a single building in another state fails the test. The message gives
  // its number.
  for (const auto& [id, building] : data_.Buildings) {
    EXPECT_EQ(building->BuildState, BuildingBuildState::FIRSTPLACE) << id.No();
  }
}

TEST_F(ModelInSandbox, HoldsWhatTheTownMakes) {
  using Kivra::Blueprint::RanchType;
  // The counting functions take the number of a kind, such as 1009, while At() below takes that of
  // one single thing.
  EXPECT_EQ(data_.GetFarmCount(1009, 1), 12);
  EXPECT_EQ(data_.GetTreeCount(20001, 1), 2) << "and a dead one";
  // The dead tree stays in Trees under its number 4, while GetTreeCount() leaves it out.
  EXPECT_EQ(data_.Trees.At(4)->State(), TreeData::TreeState::Dead);
  EXPECT_EQ(data_.GetRanchCount(31001, 1), 1);
  EXPECT_EQ(data_.GetLivestockCount(RanchType::Egg, 1), 4);
  EXPECT_EQ(data_.GetLivestockLimitCount(RanchType::Milk, 1), 6);
  EXPECT_EQ(data_.Ranches.At(1)->CalcLivestockCountHasProduct(), 2);
  EXPECT_EQ(data_.Ranches.At(1)->CalcHungryLivestockCount(), 1);

  EXPECT_EQ(data_.GetFactoryCount(1011, 1), 1);
  // Factory 1 covers two states at once: one product is finished and waits, while another is still
  // being made.
  EXPECT_THAT(data_.Factories.At(1)->GetCompleteProductList(), SizeIs(1));
  EXPECT_TRUE(data_.Factories.At(1)->IsProcessing());
  ASSERT_TRUE(data_.Factories.At(2)->ActiveSkinRef);
  EXPECT_EQ(data_.Factories.At(2)->ActiveSkinRef->ID(), 10122);
  EXPECT_TRUE(data_.Factories.At(5)->IsWaitForBuild());
  EXPECT_THAT(data_.ArtifactMixers, SizeIs(1));
  EXPECT_EQ(data_.GetFacilityCount(33005, Kivra::FacilityState::WaitForBuild, 1), 1);
  EXPECT_TRUE(data_.Facilities.At(3)->IsWaitForBuildComplete());
  EXPECT_THAT(data_.MyAvatar->Facility->Items, SizeIs(1));
  EXPECT_GT(data_.PropInfo->PossibleCount(IdentifierType::Farm, 1009, 1), 0) << "the badges of the placing mode";
}

TEST_F(ModelInSandbox, HoldsWhatLiesAboutInTheTown) {
  EXPECT_THAT(data_.FieldDecos, SizeIs(20));
  EXPECT_EQ(data_.NamePlates.At(1)->NamePlateDesc, "Welcome!");
  EXPECT_THAT(data_.Letters, SizeIs(1));
  EXPECT_THAT(data_.Packages, SizeIs(1));
  EXPECT_THAT(data_.FriendGifts, SizeIs(1));
  EXPECT_THAT(data_.Shellfishes, SizeIs(2));
  EXPECT_THAT(data_.Animals, SizeIs(2));
  EXPECT_THAT(data_.FieldPets, SizeIs(1));
  EXPECT_EQ(data_.Town->FieldPetCapacity, 1);
  ASSERT_TRUE(data_.Boats.Contains(1));
  EXPECT_THAT(data_.Boats.At(1)->BoxList, SizeIs(4));
  EXPECT_THAT(data_.BlockedAvatars, SizeIs(1));
  EXPECT_TRUE(data_.Town->RoadShop);
  EXPECT_THAT(TownData::NowTowOpenSite(), testing::ElementsAre(1));
  EXPECT_FALSE(data_.Town->PondFishing->IsStarted());
  EXPECT_EQ(data_.Town->LemurGame->GetStateFromTime(), LemurGameState::Idle);
  EXPECT_FALSE(data_.Town->LadderGame->CanJoin.Value());

  // The treasure box vanishes after a while, and the client asks for the next one.
  EXPECT_THAT(data_.TreasureBoxes, SizeIs(1));
  // An hour and one second, enough for the box's time to run out.
  Skip(3601);
  // Waits for the request first, because the list also has one box before the old one vanishes,
  // and the second wait alone could end at once.
  WaitUntil([&] { return servers->CountOf("TreasureBoxNewReq") == 1; });
  WaitUntil([&] { return data_.TreasureBoxes.size() == 1; });

  // The next town has nothing of this one.
  data_.ClearTownData();
  // The job gets an empty TownBag, so whatever is found in the town afterwards was left over from
  // the old one.
  JobHelper::Push(std::make_shared<ConfigureTownJob>(data_.MyAvatar->HomeTownID, 1, std::make_shared<Kivra::TownBag>(),
                                                     false, nullptr));
  // The old town was active, so without this the wait below could end before the job has set up
  // the new one.
  GameManager::SetCurrentTownScenePhase(TownScenePhase::Unactivated);
  WaitUntil([] { return GameManager::IsTownActive(); });
  EXPECT_THAT(data_.Farms, IsEmpty());
  EXPECT_THAT(data_.Buildings, IsEmpty());
  // It was 1 above, so 0 shows that the town's own values are replaced too, not just the lists.
  EXPECT_EQ(data_.Town->FieldPetCapacity, 0);
}
