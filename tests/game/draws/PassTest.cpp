/*
 * Plays the season's pass through its screens, from a harvest that raises its level to the rewards
 * and the lottery. The tests touch widgets by their paths, wait for the answers to named requests
 * and then compare the labels with the player's data. The number given to WaitForAnswer is the
 * total for that request so far, not a count of new answers. Where an answer is delayed, what the
 * player does meanwhile must be left alone.
 */
#include "engine/widgets/Label.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/events/BattleTicketData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/foundation/ServerTime.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/pass/BattleTicketGachaResultWidget.h"
#include "tests/game/fields/PlayedFields.h"

namespace {

class SeasonsPass : public PlayedFields {
 protected:
  void OpenPass() {
    Touch("Header/Shop");
    Touch("LeftConTap/Slots/3");
    WaitFor("Page/Rewards");
    Pass(1);
  }
  static BattleTicketData& Mine() { return *DataManager::Instance().BattleTicketData; }
};

TEST_F(SeasonsPass, RisesWithAHarvestAndLeadsToTheLottery) {
  EnterAt({8.5f, 12.5f}, R"({"Events": {"BattleTicketInfo": {"Exp": 115}},
      "Player": {"TicketList": {"+": [{"TicketRef": 4100, "Count": 8}]}},
      "Town": {"FarmList": {"FarmNo=12": {"CropRef": 50001, "GrowAt": "now"}}}})");
  Tap(Soil(12));
  Pass(1.5);
  Stroke(WaitFor("FarmHarvest"), {Soil(12)});
  Lift();
  WaitForAnswer("FarmCropCollectReq");
  Pass(4);

  OpenPass();
  Picture("levels");
  EXPECT_EQ(TextOf("BattleTicketContent/Child/Title/Label"), "The season's pass");
  EXPECT_EQ(Mine().Level, 3) << "the harvest was enough for the next level";
  EXPECT_EQ(TextOf("Rewards/Level"), "3");
  EXPECT_EQ(TextOf("Next/Slot/Level"), "10") << "the next special prize that is out of sight";
  int coins = Me().Money->Coin();
  Touch("RewardSlot: 2/Normal");
  WaitForAnswer("GetBattleTicketRewardReq");
  // Slots count from zero, so slot 2 is level 3, while level 1 is on the list without a touch
  // here. The reward is one lot, which makes 9 out of 8.
  EXPECT_EQ(Mine().N_GotList, (std::vector<std::int32_t>{1, 3}));
  EXPECT_EQ(Me().Ticket->GetCount(4100), 9);
  Touch("Buttons/All");
  WaitForAnswer("GetBattleTicketRewardReq", 2);
  EXPECT_EQ(Mine().N_GotList.size(), 3u);
  Pass(3);
  Picture("all-taken");
  Touch("Buttons/All");
  Pass(1);
  EXPECT_TRUE(IsWritten("You have taken all that there is"));
  Picture("nothing-left");
  Touch("Message Widget/Yes");
  Pass(1);
  EXPECT_EQ(Me().Money->Coin(), coins);

  Touch("LotteryTab");
  Pass(1);
  Picture("lottery");
  EXPECT_TRUE(IsWritten("Your lots: 9"));
  // Ten are more than the 9 lots, so a message comes up and no draw is awaited.
  Touch("Lottery/Ten");
  Pass(1);
  EXPECT_TRUE(IsWritten("You have too few lots."));
  Touch("Message Widget/Yes");
  Pass(1);
  Touch("Lottery/Pool");
  Pass(1);
  Picture("pool");
  EXPECT_EQ(TextOf("BattleTicketLotteryPoolWidget/Detail/Chance"), "30%");
  PressBack();
  Pass(1);
}

TEST_F(SeasonsPass, ALateAnswerLeavesThePlayerAtTheLottery) {
  Enter();
  Pass(2);
  servers->Misbehave("GetBattleTicketInfoReq", {.Delay = 3}, Sandbox::kAlways);
  Touch("Header/Shop");
  Touch("LeftConTap/Slots/3");
  Touch("LotteryTab");
  // Longer than the delay of 3 seconds, so the answer arrives while the lottery is open. It must
  // not bring the rewards back.
  Pass(5);
  EXPECT_TRUE(Find("Page/Lottery"));
  EXPECT_FALSE(Find("Page/Rewards"));
}

TEST_F(SeasonsPass, TheTimeOfTheNextSeasonRunsToo) {
  Enter(R"({"Events": {"BattleTicketInfo": {"EndAt": "now+00:01:00"}}})");
  OpenPass();
  int asked = servers->CountOf("GetBattleTicketInfoReq");
  Skip(60);
  EXPECT_EQ(TextOf("Rewards/Time"), "");
  Skip(15);
  WaitForAnswer("GetBattleTicketInfoReq", asked + 1);

  Mine().EndAt = ServerNow().AddMinutes(5);
  // The new end is written straight into the player's data, so the change has to be announced by
  // hand.
  Mine().ChangedAt.Touch();
  std::string left = TextOf("Rewards/Time");
  // Of 5 minutes, 130 seconds leave about 2 minutes and 50 seconds, so the text differs even if it
  // shows whole minutes only.
  Skip(130);
  EXPECT_NE(TextOf("Rewards/Time"), left);
}

TEST_F(SeasonsPass, DrawsTenLotsAndComesBackToTheLottery) {
  Enter(R"({"Events": {"BattleTicketInfo": {"IsAdvance": true}},
            "Player": {"TicketList": {"+": [{"TicketRef": 4100, "Count": 12}]}}})");
  OpenPass();
  Picture("advanced");
  Touch("LotteryTab");
  Touch("Lottery/Ten");
  WaitForAnswer("GetBattleTicketGachaReq");
  Pass(5);
  Picture("ten-lots");
  auto* screen = WidgetManager::Instance().Get<BattleTicketGachaResultWidget>();
  ASSERT_TRUE(screen);
  EXPECT_EQ(screen->Rewards.size(), 10u);
  // 12 lots less 10 leave 2, or more if a prize is itself a lot, hence no exact number.
  EXPECT_GE(Me().Ticket->GetCount(4100), 2);
  Touch("ButtonPanel/One");
  WaitForAnswer("GetBattleTicketGachaReq", 2);
  Pass(4);
  Picture("one-lot");
  EXPECT_EQ(screen->Rewards.size(), 1u);
  Touch("ButtonPanel/Back");
  Pass(1.5);
  EXPECT_TRUE(Find("Page/Lottery"));

  // An answer that comes late must not disturb what the player is doing now. The prize is shown afterwards.
  servers->Misbehave("GetBattleTicketGachaReq", {.Delay = 3});
  Touch("Lottery/One");
  PressBack();
  Touch("FieldDeco");
  WaitForAnswer("GetBattleTicketGachaReq", 3);
  Pass(4);
  EXPECT_EQ(UIManager::Instance().GetCurrentState(), UIState::PlaceOutdoorReady);
  PressBack();
  WaitFor("ButtonPanel/One");
  ExpectSameAfterSignIn();
}

}  // namespace
