#include "engine/render/text/TextMesh.h"
#include "game/characters/looks/CharacterPartProxy.h"
#include "game/characters/looks/EquipmentResource.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/design/BlueprintStorage.h"
#include "game/npc/NPC.h"
#include "game/npc/NPCManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/transition/UISceneTransition.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "game/world/props/TownNameSign.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/design/Factory.h"
#include "schema/wire/Factory.h"
#include "schema/wire/Tutorial.h"
#include "tests/game/day/Pupil.h"
#include "tests/support/game/Openings.h"

namespace {

class FirstDays : public Pupil {
 protected:
  FirstDays() { situation = "Newcomer"; }

  void TakeDelivery() {
    int crystals = Me().Money->Crystal();
    servers->Deliver(2002);
    WaitFor("StockBoxWidget/Rows");
    Pass(4);
    Touch("Rows/collect");
    WaitForAnswer("BillingCollectReq");
    Touch("StockBoxWidget/Close");
    EXPECT_GT(Me().Money->Crystal(), crystals);
  }

  // Expects that the people at the pier wear their clothes when the town is first seen.
  static void ExpectPeopleDressed() {
    NPC* ferryman = NPCManager::Instance().GetNPC(1000);
    ASSERT_TRUE(ferryman);
    for (EquipmentSocket socket : {EquipmentSocket::Hair, EquipmentSocket::UpperBody}) {
      auto worn = ferryman->TryGetEquippedResourceBySocket(socket);
      ASSERT_TRUE(worn);
      EXPECT_TRUE(worn->HolderObject->GetComponent<CharacterPartProxy>()->GetModelObject());
    }
  }
};

// The player has no money, and no room for goods.
constexpr const char* kPoor = R"("AvatarLevel": {"Level": 16, "RewardLevel": 16},
    "AvatarMoney": {"Coin": 0, "Heart": 0, "Crystal": 0, "FreeCrystal": 0}, "Silo": {"SiloCapacity": 10},
    "Barn": {"BarnCapacity": 0})";

TEST_F(FirstDays, LeadFromTheFerryToTheFirstQuest) {
  SignInAsGuest();
  WaitFor("Random");
  Pass(1.5);
  Press("Start");
  Touch("B2/Yes");
  WaitUntil([] { return GameManager::IsTownActive() && !UISceneTransition::IsVisible; });
  ExpectPeopleDressed();
  WaitForTown();
  Follow(GreetJames);
  Follow(MeetWiz);
  Follow(HarvestCrop);
  Follow(SeedCrop);
  for (const auto& [no, plot] : DataManager::Instance().Farms) EXPECT_TRUE(plot->HasCrop()) << no;
  Follow(BuyFarm);
  EXPECT_EQ(DataManager::Instance().Farms.size(), 6u);
  Follow(ChangeName);
  EXPECT_EQ(Me().Nickname.Value(), "Robin");
  // The villager with the quest is far away. The lesson must wait until the player gets there.
  FollowUntil([hasChosen = false]() mutable {
    hasChosen |= WhatIsShown() == "arrow at QuestTalk";
    EXPECT_FALSE(hasChosen && WhatIsShown() == "arrow at Icon");
    return Find("QuestButtons/0_Quest") != nullptr;
  });
  Follow(Quest);
  EXPECT_EQ(servers->CountOf("MainQuestAcceptReq"), 1);
  ExpectFree();
  auto* sign = GameManager::Scene->GetGround()->GetComponentInChildren<TownNameSign>();
  EXPECT_EQ(sign->object->At<engine::TextMesh>("TownName")->text, "Lantern Lake");
  ExpectSameAfterSignIn();
}

// Returns pairs of delays in seconds, which the player uses in turn between a hint and the touch. A player who is quick
// once and slow the next time meets villagers who are already walking home. Two pairs are played by default;
// KIVRA_PACES=25 plays all of them, with 0 to 10 seconds.
std::vector<std::vector<double>> AllPaces() {
  constexpr double kDelays[] = {0, 3, 1, 6, 10};
  std::vector<std::vector<double>> paces{{0, 3}, {3, 0}};
  for (double first : kDelays) {
    for (double second : kDelays) {
      if (std::ranges::find(paces, std::vector{first, second}) == paces.end()) paces.push_back({first, second});
    }
  }
  const char* count = std::getenv("KIVRA_PACES");
  paces.resize(count ? std::min<std::size_t>(std::stoul(count), paces.size()) : 2);
  return paces;
}

class Paces : public Pupil, public testing::WithParamInterface<std::vector<double>> {
 protected:
  Paces() {
    situation = "Newcomer";
    pace = GetParam();
  }
};

TEST_P(Paces, DoNotMatterOnTheFirstDay) {
  SignInAsGuest();
  WaitFor("Random");
  Pass(1.5);
  Press("Start");
  Touch("B2/Yes");
  WaitForTown();
  for (Lesson lesson : {GreetJames, MeetWiz, HarvestCrop, SeedCrop, BuyFarm, ChangeName, Quest}) Follow(lesson);
  EXPECT_EQ(servers->CountOf("MainQuestAcceptReq"), 1);
  ExpectFree();
}

INSTANTIATE_TEST_SUITE_P(FirstDays, Paces, testing::ValuesIn(AllPaces()));

TEST_F(FirstDays, LeaveTimeToThinkOfAName) {
  EnterAfter(BuyFarm, R"("NicknameChangeCount": 0, "AvatarLevel": {"Level": 1, "RewardLevel": 1})");
  FollowUntil([] { return Find("InputName/Name") != nullptr; });
  Touch("InputName/Name");
  Type("Robin");
  Press(Find("PageButtons/2_End") ? "PageButtons/2_End" : "PageButtons/1_Next");
  WaitFor("Question Widget/Yes");
  Pass(60);
  Touch("Question Widget/Yes");
  Pass(1);
  Follow(ChangeName);
  EXPECT_EQ(Me().Nickname.Value(), "Robin");
}

TEST_F(FirstDays, LetADeliveryThrough) {
  EnterAfter(ChangeName, R"("AvatarLevel": {"Level": 1, "RewardLevel": 1})");
  WaitFor("Touch Arrow Surface Widget");
  TakeDelivery();
  Follow(Quest);
  EXPECT_EQ(servers->CountOf("MainQuestAcceptReq"), 1);
}

TEST_F(FirstDays, LetADeliveryThroughWhileAHandShows) {
  EnterAfter(Quest, R"("AvatarLevel": {"Level": 2, "RewardLevel": 2}, "AvatarMoney": {"Coin": 120})");
  FollowUntil([] { return Find("PropSelect Widget") && Find("Finger Widget"); });
  TakeDelivery();
  Follow(BuyBakery);
}

// The player needs more field points for the bakery; level and money do not help.
TEST_F(FirstDays, GoOnWhenTheBakeryIsNotForSale) {
  EnterAfter(Quest, R"("AvatarLevel": {"Level": 2, "RewardLevel": 2}, "AvatarMoney": {"Coin": 120})");
  Designs().Factory->Item(1012)->SetFieldPointLimit1(50);
  FollowAll();
  EXPECT_FALSE(FactoryManager::Instance().FindByRefID(1012));
  ExpectFree();
}

TEST_F(FirstDays, BringTheFirstReward) {
  EnterAfter(ProduceBread, R"("AvatarLevel": {"Level": 2, "RewardLevel": 2},
      "BoardOrderItemList": [
        {"SlotNo": 1, "State": "Normal", "SpecialOrder": false, "MaterialList": [{"ItemRef": 52001, "Count": 9}]},
        {"SlotNo": 2, "State": "Normal", "SpecialOrder": false, "MaterialList": [{"ItemRef": 20101, "Count": 2}]}])");
  Follow(OrderBoard);
  EXPECT_EQ(servers->CountOf("BoardOrderItemCollectReq"), 1);
  EXPECT_EQ(Me().GetStuffCount(20101), 4);
  ExpectFree();
}

TEST_F(FirstDays, SmellOfBread) {
  EnterAfter(Quest, R"("AvatarLevel": {"Level": 2, "Exp": 45, "RewardLevel": 2}, "AvatarMoney": {"Coin": 120})");
  Follow(BuyBakery);
  auto bakery = FactoryManager::Instance().FindByRefID(1012);
  ASSERT_TRUE(bakery);
  EXPECT_EQ(bakery->Data->FactoryState, Kivra::FactoryState::Normal);
  Follow(ProduceBread);
  EXPECT_EQ(Me().GetStuffCount(20120), 1);
}

TEST_F(FirstDays, WaitForWhoDoesNothing) {
  EnterAfter(MeetWiz, R"("AvatarLevel": {"Level": 1, "RewardLevel": 1})");
  WaitFor("Dialog Widget/PageButtons/2_End");
  Touch("Dialog Widget/PageButtons/2_End");
  WaitUntil([] { return WidgetManager::Instance().IsActive("Touch Arrow Back Widget"); });
  EXPECT_EQ(GrowthOverOpenings([this] { Pass(20); }), "");
  Follow(HarvestCrop);
}

// After paying for the bakery the player has no wheat to bake with. The lesson on baking waits until there is some.
TEST_F(FirstDays, LeaveWhoHasNoWheatFree) {
  EnterAfter(Quest, R"("AvatarLevel": {"Level": 2, "RewardLevel": 2}, "AvatarMoney": {"Coin": 100, "Crystal": 0},
                       "Silo": {"SiloItemList": []})");
  Follow(BuyBakery);
  Pass(5);
  EXPECT_FALSE(IsOver(ProduceBread));
  EXPECT_EQ(servers->CountOf("FactoryProductAddReq"), 0);
  ExpectFree();
}

// The mixer makes three portions of feed at a time, which do not fit into the barn.
TEST_F(FirstDays, LeaveTheFeedInTheMixerWithoutRoom) {
  EnterAfter(BuyLivestock, R"("AvatarLevel": {"Level": 6, "RewardLevel": 6},
      "AvatarMoney": {"Coin": 0, "Crystal": 60, "FreeCrystal": 60}, "Barn": {"BarnCapacity": 2, "BarnItemList": []},
      "Silo": {"SiloItemList": [{"SiloItemRef": 50003, "SiloItemCount": 4}, {"SiloItemRef": 20101, "SiloItemCount": 3}]})",
             R"("RanchList": [{"RanchNo": 1, "RanchRef": 1008, "TownRef": 1, "Pos": {"X": 1, "Y": 13},
                               "Direction": "South", "State": "Normal", "LivestockList": [
                                   {"LivestockNo": 1, "LivestockRef": 5955, "ProduceAt": "0001-01-01", "RanchNo": 1}]}])");
  FollowAll();
  EXPECT_EQ(servers->CountOf("FactoryProductAddReq"), 1);
  ExpectFree();
}

TEST_F(FirstDays, DoNotAskTwiceWhoInvitedThePlayer) {
  EnterAfter(RoadShop, R"("CanBandInvitationCode": false, "AvatarLevel": {"Level": 5, "RewardLevel": 5})");
  WaitUntil([] { return IsOver(OpenInvitationCodeWidget); }, 60);
  EXPECT_FALSE(Find("InvitationCodeWidget"));
}

// The player's two crystals pay for the feed. Those for the milk are the reward of the lesson on feeding.
TEST_F(FirstDays, EndWithMilk) {
  EnterAfter(OpenInvitationCodeWidget, R"("AvatarLevel": {"Level": 6, "Exp": 365, "RewardLevel": 6},
      "AvatarMoney": {"Coin": 2000, "Crystal": 2, "FreeCrystal": 2},
      "Silo": {"SiloItemList": [{"SiloItemRef": 50003, "SiloItemCount": 4}, {"SiloItemRef": 20101, "SiloItemCount": 3}]})");
  Follow(BuyRanch);
  // The player can do other things while the ranch is being built.
  ExpectFree();
  Skip(600);
  // The finished ranch looks like a present. The next lesson leads the player there.
  Follow(BuyLivestock);
  EXPECT_EQ(DataManager::Instance().Livestocks.size(), 3u);
  Follow(ProduceFeed);
  EXPECT_EQ(Me().GetStuffCount(20122), 3);
  Follow(FeedLivestock);
  auto count = [](bool (LivestockData::*is)() const) {
    return std::ranges::count_if(DataManager::Instance().Livestocks,
                                 [is](const auto& animal) { return (*animal.*is)(); });
  };
  EXPECT_EQ(count(&LivestockData::IsHungry), 0) << Me().GetStuffCount(20122);
  Follow(ProduceMilk);
  EXPECT_EQ(count(&LivestockData::HasProduct), 3) << Me().Money->Crystal();
  Follow(GatherMilk);
  EXPECT_EQ(Me().GetStuffCount(52002), 3);
  FollowAll();
  ExpectFree();
}

// The lesson on the ranch waits until the player has money. Until then the player can move freely.
TEST_F(FirstDays, HoldNobodyWithoutMoneyAndRoom) {
  SignInAsGuest(fmt::format(R"({{"Player": {{{}}}}})", kPoor));
  WaitFor("Random");
  Pass(1.5);
  Press("Start");
  Touch("B2/Yes");
  WaitForTown();
  FollowAll();
  EXPECT_EQ(Me().Tutorial->TutorialRef(), BuyRanch);
  EXPECT_FALSE(IsOver(BuyRanch));
  ExpectFree();
}

// The lessons that need neither money nor room are still given.
TEST_F(FirstDays, HoldNobodyWithoutMoneyAndRoomLater) {
  EnterAfter(GatherMilk, kPoor);
  FollowAll();
  EXPECT_EQ(Me().Tutorial->TutorialRef(), GardenPartyInfo);
  ExpectFree();
}

}  // namespace
