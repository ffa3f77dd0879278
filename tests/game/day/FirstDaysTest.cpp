#include "game/data/player/MyAvatarData.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/DataManager.h"
#include "game/ui/framework/UIManager.h"
#include "schema/wire/Tutorial.h"
#include "tests/game/day/Pupil.h"

#include <gmock/gmock.h>

namespace {

enum Lesson { GreetJames = 3010, MeetWiz = 3020, HarvestCrop = 3030, SeedCrop = 3040, BuyFarm = 3050, ChangeName = 3060,
              Quest = 3070, ProduceBread = 3090, OrderBoard = 3100, OpenInvitationCodeWidget = 3160, BuyRanch = 3200,
              BuyLivestock = 3210, FeedLivestock = 3230, ProduceMilk = 3240, GatherMilk = 3250 };

class FirstDays : public Pupil {
 protected:
  FirstDays() { situation = "Newcomer"; }
  // Who has come so far.
  void EnterAfter(Lesson lesson, std::string patch) {
    Enter(fmt::format(R"({{"Operators": {{"Account": {{"HasAvatar": true}}}},
                           "Player": {{"NicknameChangeCount": 1, "Tutorials": [{{"TutorialRef": {}, "State": "Closed"}}],
                                       {}}}}})", static_cast<int>(lesson), patch));
  }
};

TEST_F(FirstDays, LeadFromTheFerryToTheFirstQuest) {
  SignInAsGuest();
  WaitFor("Random");
  Pass(1.5);
  Press("Start");
  Touch("B2/Yes");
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
  Follow(Quest);
  EXPECT_EQ(servers->CountOf("MainQuestAcceptReq"), 1);
  ExpectFree();
  ExpectSameAfterSignIn();
  EXPECT_THAT(openEnds, testing::IsEmpty());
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

TEST_F(FirstDays, EndWithMilk) {
  EnterAfter(OpenInvitationCodeWidget, R"("AvatarLevel": {"Level": 6, "Exp": 365, "RewardLevel": 6},
      "AvatarMoney": {"Coin": 2000, "Crystal": 60, "FreeCrystal": 60},
      "Barn": {"BarnItemList": [{"BarnItemRef": 20122, "BarnItemCount": 3}]})");
  Follow(BuyRanch);
  // While it is built the player has time for other things.
  ExpectFree();
  Skip(600);
  ASSERT_EQ(DataManager::Instance().Ranches.size(), 1u);
  engine::Ref<engine::SceneObject> ranch = Find(InstanceID{IdentifierType::Ranch, 1});
  WalkUpTo(ranch.Get());
  Tap(Aim(ranch.Get()));
  Pass(2);
  Follow(BuyLivestock);
  EXPECT_EQ(DataManager::Instance().Livestocks.size(), 3u);
  Follow(FeedLivestock);
  auto count = [](bool (LivestockData::*is)() const) {
    return std::ranges::count_if(DataManager::Instance().Livestocks, [is](const auto& animal) { return (*animal.*is)(); });
  };
  EXPECT_EQ(count(&LivestockData::IsHungry), 0) << Me().GetStuffCount(20122);
  Follow(ProduceMilk);
  EXPECT_EQ(count(&LivestockData::HasProduct), 3) << Me().Money->Crystal();
  Follow(GatherMilk);
  EXPECT_EQ(Me().GetStuffCount(52002), 3);
  ExpectFree();
  EXPECT_THAT(openEnds, testing::IsEmpty());
}

// Whoever can buy nothing and keep nothing hears of everything, and is free.
TEST_F(FirstDays, HoldNobodyWithoutMoneyAndRoom) {
  SignInAsGuest(R"({"Player": {"AvatarLevel": {"Level": 10, "RewardLevel": 10},
      "AvatarMoney": {"Coin": 0, "Heart": 0, "Crystal": 0, "FreeCrystal": 0}, "Silo": {"SiloCapacity": 10},
      "Barn": {"BarnCapacity": 0}}})");
  WaitFor("Random");
  Pass(1.5);
  Press("Start");
  Touch("B2/Yes");
  WaitForTown();
  FollowAll();
  EXPECT_GE(Me().Tutorial->TutorialRef(), GatherMilk);
  ExpectFree();
}

}  // namespace
