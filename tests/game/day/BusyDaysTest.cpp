#include "engine/scene/Scene.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/services/PackingManager.h"
#include "schema/wire/Nft.h"
#include "tests/game/day/Pupil.h"
#include "tests/support/game/WalletPage.h"

#include <gmock/gmock.h>

namespace {

// Lessons about dealing with other players, and about what to do with surplus goods.
class BusyDays : public Pupil {
 protected:
  BusyDays() { situation = "Newcomer"; }
};

TEST_F(BusyDays, BringAStall) {
  EnterAfter(Equipment, R"("AvatarLevel": {"Level": 5, "RewardLevel": 5})");
  FollowUntil([] { return Find("RoadShopSell Widget/Sale") != nullptr; });
  EXPECT_TRUE(IsWritten("Wheat"));
  Follow(RoadShop);
  FollowAll();
  ExpectFree();
}

// The stall has no free place, so its lesson is skipped without a word.
TEST_F(BusyDays, GoOnWithAFullStall) {
  EnterAfter(Equipment, R"("AvatarLevel": {"Level": 5, "RewardLevel": 5})", R"("RoadShop": {"Capacity": 0})");
  WaitUntil([] { return Find("Dialog Widget") || IsOver(RoadShop); }, 60);
  EXPECT_TRUE(IsOver(RoadShop));
}

TEST_F(BusyDays, EndAStallThatWasShown) {
  Enter(R"({"Operators": {"Account": {"HasAvatar": true}}, "Player": {"NicknameChangeCount": 1,
      "AvatarLevel": {"Level": 5, "RewardLevel": 5}, "Tutorials": [{"TutorialRef": 3150, "State": "WaitForClose"}]}})");
  WaitUntil([] { return Find("Dialog Widget") || IsOver(RoadShop); }, 60);
  EXPECT_TRUE(IsOver(RoadShop));
}

TEST_F(BusyDays, BringAGuild) {
  EnterAfter(RailroadCrossing, R"("AvatarLevel": {"Level": 12, "RewardLevel": 12})");
  Follow(Guild);
  EXPECT_TRUE(Find("GuildMain Widget"));
  FollowAll();
  ExpectFree();
}

TEST_F(BusyDays, BringAPuzzle) {
  EnterAfter(Guild, R"("AvatarLevel": {"Level": 14, "RewardLevel": 14})");
  Follow(Puzzle);
  ExpectFree();
}

// The lesson on boxes comes next, for which this player has no wallet.
TEST_F(BusyDays, BringOtherLands) {
  EnterAfter(Elf, R"("AvatarLevel": {"Level": 15, "RewardLevel": 15})");
  FollowUntil([] { return Find("TownWidget") != nullptr; });
  Follow(MultiTown);
  FollowUntil([] { return Find("Message Widget/Yes") != nullptr; });
  EXPECT_TRUE(IsWritten("Tokens lie in a wallet"));
  Follow(Packing);
  ExpectFree();
}

// The player must sign in again after linking the wallet. The lesson on boxes is not over, and begins again then.
TEST_F(BusyDays, BringAWallet) {
  EnterAfter(MultiTown, R"("AvatarLevel": {"Level": 15, "RewardLevel": 15})");
  FollowUntil([] { return Find("Message Widget/Yes") != nullptr; });
  Pass(0.6);
  WalletPage::Install();
  Touch("Message Widget/Yes");
  WaitUntil(WalletPage::IsOpen);
  Pass(40);  // the player looks for the password
  WalletPage::Finish("0x4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318");
  WaitUntil([] { return IsWritten("Your wallet is linked"); });
  Pass(3);
  Look("linked");
  EXPECT_FALSE(IsOver(Packing));
  Touch("Message Widget/Yes");
  WaitUntil([] { return engine::Scenes::Active().Name() == "FrontendMenu"; });
}

TEST_F(BusyDays, BringBoxes) {
  std::string tokens;
  for (int i = 0; i < 50; i++) {
    tokens += fmt::format(R"({}{{"TokenId": "{}", "ContractAddress": "0xb0c5", "Name": "Box {}", "Status": "Normal",
                          "ItemId": "50102", "ItemAmount": 1, "ItemType": "Silo"}})",
                          i ? "," : "", 1000 + i, i);
  }
  EnterAfter(MultiTown, fmt::format(R"("AvatarLevel": {{"Level": 15, "RewardLevel": 15}}, "BoxParseList": [{}],
      "Silo": {{"SiloItemList": [{{"SiloItemRef": 50102, "SiloItemCount": 12}}]}})",
                                    tokens));
  DataManager::Instance().Account->WalletAddress = "0x2c7536e3605d9c16a7a3d7b1898e529396a65c23";
  FollowUntil([] { return Find("PackingSelectTip") != nullptr; });
  // Loads the next page of the boxes, as scrolling does.
  PackingManager::Instance().GetNFTInfoList(false, Kivra::ItemType::Silo, 2, nullptr);
  FollowUntil([] { return Find("PackingSelectTip/Ok") != nullptr; });
  Follow(Packing);
  WaitFor("Message Widget/Yes");
  Pass(1);
  Look("many");
  EXPECT_TRUE(IsWritten("50 tokens or more"));
  Touch("Message Widget/No");
  ExpectFree();
}

// The lesson begins when the player reaches its level, here by harvesting. With a slow line, the contest is announced
// after the celebration has closed.
class Lines : public BusyDays, public testing::WithParamInterface<double> {};

TEST_P(Lines, BringAMatch) {
  Enter(R"({"Operators": {"Account": {"HasAvatar": true}}, "Player": {"NicknameChangeCount": 1,
      "AvatarLevel": {"Level": 17, "Exp": 2899, "RewardLevel": 17}, "Tutorials": [
          {"TutorialRef": 4102, "State": "Closed"}, {"TutorialRef": 4104, "State": "Closed"},
          {"TutorialRef": 3310, "State": "Closed"}, {"TutorialRef": 3440, "State": "Closed"}]}})");
  FollowAll();
  EXPECT_FALSE(DataManager::Instance().CurrentIndividualRanking.Value());
  std::vector<engine::Ref<engine::SceneObject>> wheat;
  for (int no : {1, 2}) wheat.emplace_back(Find(InstanceID{IdentifierType::Farm, no}));
  WalkUpTo(wheat[0].Get());
  servers->Misbehave([](const auto&) { return sandbox::Mischief{.Delay = GetParam()}; });
  Harvest(20101, wheat);
  Follow(IndividualRanking);
  EXPECT_EQ(servers->CountOf("IndividualRankingGetDeliverableReq"), 1);
  ExpectFree();
}

INSTANTIATE_TEST_SUITE_P(BusyDays, Lines, testing::Values(0, 2.5));

// The delivery contest was still on when the player began its lesson, and has ended since.
TEST_F(BusyDays, EndAMatchThatIsOver) {
  situation = "";
  Enter(R"({"Operators": {"IndividualRanking": null}, "Player": {"AvatarLevel": {"Level": 18, "RewardLevel": 18},
      "Tutorials": [{"TutorialRef": 4103, "State": "Add"}, {"TutorialRef": 4102, "State": "Closed"},
      {"TutorialRef": 4104, "State": "Closed"}, {"TutorialRef": 3310, "State": "Closed"},
      {"TutorialRef": 3440, "State": "Closed"}]}})");
  WaitUntil([] { return IsOver(IndividualRanking); });
  EXPECT_THAT(TakeComplaints(), testing::ElementsAre(testing::HasSubstr("not within event time")));
  ExpectFree();
}

}  // namespace
