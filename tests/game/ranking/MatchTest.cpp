/*
 * Plays a contest in which the player delivers goods to a villager, and checks the windows, the
 * goods and the ranking around it. A test arrives in a village and either opens the match window
 * from its button or talks to the villager. The talk leads to the choice of goods, then to the
 * choice of reward, whose button sends the delivery to the servers. The last test goes past the
 * servers and hands the match window an answer built by hand.
 */
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/ranking/IndividualRankingMatchWidget.h"
#include "game/ui/screens/ranking/MatchGoods.h"
#include "game/ui/screens/ranking/RankView.h"
#include "schema/wire/IndividualRanking.h"
#include "tests/game/npc/town/AmongTownsfolk.h"

#include <gmock/gmock.h>

namespace {

// The same number as the BarnItemRef in the JSON of the first test, which puts seven of them into
// the barn.
constexpr std::int32_t kBread = 20120;

// Bryony collects goods. The player who brings the most gets a reward.
class DeliveryMatch : public AmongTownsfolk {
 protected:
  // The text is pasted into the JSON as the value of Player, so it must be a complete object. The
  // default is an empty one.
  void ArriveDuringMatch(const std::string& player = "{}") {
    situation = "Village";
    Arrive(R"({"Operators": {"Visitors": 0}, "Player": )" + player + "}");
  }
  void OpenMatch(const std::string& button = "IndividualRanking/Icon") {
    Touch(button);
    WaitFor("IndividualRankingMatchWidget/Summary");
    Pass(1);
  }
  // Waits for her first, since she may not have appeared yet. It ends with the touch that carries
  // the dialog on, and leaves it to the caller to wait for what opens next.
  void TalkToBryony() {
    WaitUntil([] { return Villager(kBryony) != nullptr; });
    StandAt(Villager(kBryony)->standPos + Vector2{4.6f, 0});
    Tap(Villager(kBryony));
    WaitFor("Dialog Widget/Frame");
    Pass(3);
    Touch("Dialog Widget/Frame");
  }
  // Gives 0 for a list that is not found as well as for an empty one.
  static int RowsOf(const std::string& list) {
    engine::SceneObject* rows = Find(list);
    return rows ? static_cast<int>(rows->GetComponent<UIReuseGrid>()->Items().size()) : 0;
  }
};

TEST_F(DeliveryMatch, ADeliveryPaysAtOnceAndBringsThePlayerIntoTheRanking) {
  ArriveDuringMatch(R"({"Barn": {"BarnItemList": {"BarnItemRef=20120": {"BarnItemCount": 7}}}})");
  OpenMatch();
  Picture("match");
  EXPECT_TRUE(IsWritten("0 pt"));
  Touch("Tabs/Rank");
  Pass(0.5);
  EXPECT_EQ(RowsOf("Place/Rows"), 100);
  // Without a delivery the player has no place yet, so the list holds the 100 others and no own
  // row.
  EXPECT_FALSE(Find("Mine/Rank"));
  PressBack();
  Pass(1);

  TalkToBryony();
  WaitFor("DeliverWidget/Chosen");
  Pass(1);
  Picture("deliver");
  EXPECT_FALSE(Find("Chosen/Next")->GetComponent<TButtonEnabler>()->enableButton);
  Touch("Chosen/Max");
  // Max chooses all seven that the barn holds. Two touches of Minus then leave 5.
  EXPECT_EQ(TextOf("Chosen/Amount"), "7");
  Touch("Chosen/Minus");
  Touch("Chosen/Minus");
  EXPECT_EQ(TextOf("Chosen/Amount"), "5");
  Touch("Chosen/Next");
  WaitFor("DeliverRewardWidget/Rewards");
  Pass(1);
  Picture("deliver-what-for");
  std::int32_t coins = Me().Money->Coin();
  // The point is taken once, before the taps, so the loop does not depend on the button still
  // being there.
  engine::Vector2 deliver = PointOf(Find("DeliverRewardWidget/Deliver"));
  for (int taps = 0; taps < 40; taps++) {  // an impatient player
    finger.Press(deliver);
    Pass(0.01);
    finger.Release();
    Pass(0.01);
  }
  // Forty quick taps must lead to a single request, or the goods would be delivered several times.
  EXPECT_EQ(servers->CountOf("IndividualRankingDeliverReq"), 1);
  // Of 7 pieces 5 were delivered, which leaves 2. Each one pays 24 coins, 120 together.
  EXPECT_EQ(Me().Stuff->FindItemByRefID(kBread), 2);
  EXPECT_EQ(Me().Money->Coin(), coins + 5 * 24);
  Picture("delivered");
  // Goods that have been delivered are not offered again.
  PressBack();
  WaitUntil([] { return !Find("DeliverWidget") && !Find("DeliverRewardWidget"); });
  Pass(3);

  OpenMatch("IndividualRanking/Time");
  // Five pieces gave 10 points, so one counts for 2.
  EXPECT_TRUE(IsWritten("10 pt"));
  Touch("Tabs/Reward");
  Pass(0.5);
  Picture("match-rewards");
  EXPECT_EQ(RowsOf("Reward/List/Rows"), 6);
  Touch("Tabs/Rank");
  Pass(0.5);
  Picture("match-ranks");
  // The 100 others and now the player.
  EXPECT_EQ(RowsOf("Place/Rows"), 101);
  EXPECT_EQ(TextOf("Mine/Rank/Name"), "Wren");
  Touch("Rank/Round");
  Pass(0.5);
  Picture("match-rounds");
  Tap(engine::Vector2(996, 405));  // chooses the last round
  Pass(0.5);
  Picture("match-last-round");
  EXPECT_TRUE(IsWritten("Final results of"));
  // The list is back to 100, so the row gained by the delivery belongs to the running round alone.
  EXPECT_EQ(RowsOf("Place/Rows"), 100);
  Touch("Tabs/Rule");
  Pass(0.5);
  Picture("match-rules");
}

TEST_F(DeliveryMatch, TheNextOneIsAnnounced) {
  ArriveDuringMatch();
  EXPECT_EQ(DataManager::Instance().CurrentIndividualRanking.Value()->Times(), 2);
  // Seven days and one minute, enough to get past the end of round 2.
  Skip(7 * 86'400 + 60);
  WaitUntil([] { return DataManager::Instance().CurrentIndividualRanking.Value()->Times() == 3; });
  OpenMatch();
  Touch("Tabs/Rank");
  EXPECT_EQ(TextOf("Rank/Round"), "Round 3");
}

TEST_F(DeliveryMatch, SheComesWhenAMatchBeginsThatWasAnnouncedBefore) {
  situation = "Village";
  Arrive(R"({"Operators": {"Visitors": 0, "IndividualRanking": {"StartTime": "now+00:02:00"}}})");
  // Gives her time to appear too early, so that the check after it means something.
  Pass(3);
  ASSERT_FALSE(Villager(kBryony));
  // Reaches the start time of two minutes while the player stays in the town. She must come
  // without a new arrival.
  Skip(120);
  WaitUntil([] { return Villager(kBryony) != nullptr; });
}

TEST_F(DeliveryMatch, HerFaceInTheListOfQuestsLeadsToATalk) {
  ArriveDuringMatch(R"({"MainQuest": {"State": "Closed"}})");
  WaitUntil([] { return Villager(kBryony) != nullptr; });
  StandAt(Villager(kBryony)->standPos + Vector2{4.6f, 0});
  // Opens the talk from the list and not by a tap on her, though the player stands at the same
  // spot as in TalkToBryony.
  Touch("Slots/Ranking/Icon");
  WaitFor("Dialog Widget/Frame");
}

TEST_F(DeliveryMatch, ALateAnswerLeavesAloneWhatThePlayerHasGoneOnTo) {
  ArriveDuringMatch();
  servers->Misbehave("IndividualRankingGetDeliverableReq", {.Delay = 4});
  TalkToBryony();
  Touch("Header/Shop");
  // Longer than the delay of 4, so the answer has arrived while the player is in the shop. It must
  // not open the delivery window there.
  Pass(6);
  EXPECT_FALSE(Find("DeliverWidget"));
}

TEST_F(DeliveryMatch, AFailureLeavesBothScreensAndTheGoods) {
  ArriveDuringMatch();
  TalkToBryony();
  WaitFor("DeliverWidget/Chosen");
  Pass(1);
  // Next is disabled until an amount is chosen, so one piece has to be added first.
  Touch("Chosen/Plus");
  Touch("Chosen/Next");
  Pass(1);
  // Read just before the refused delivery, so the check at the end does not depend on how many the
  // player started with.
  std::int64_t bread = Me().Stuff->FindItemByRefID(kBread);
  using Result = Kivra::IndividualRankingDeliverResult;
  servers->Misbehave("IndividualRankingDeliverReq", {.Result = static_cast<int>(Result::OutOfTerm)});
  Touch("DeliverRewardWidget/Deliver");
  WaitFor("Message Widget");
  Pass(1);
  Touch("Message Widget/Yes");
  Pass(1);
  EXPECT_TRUE(Find("DeliverRewardWidget/Deliver"));
  EXPECT_EQ(Me().Stuff->FindItemByRefID(kBread), bread);
}

TEST_F(DeliveryMatch, AllItsListsStandTheLongestTextsAndNone) {
  ArriveDuringMatch();
  auto answer = std::make_shared<Kivra::IndividualRankingBagAck>();
  auto round = std::make_shared<Kivra::IndividualRanking>();
  // The round starts without ranks and without a status of the player, which is the case of empty
  // lists.
  round->SetAllStuffAvailableFlag(true);
  answer->SetPastIndividualRankingsAll({round});
  IndividualRankingMatchWidget::Open(answer);
  Pass(1);
  EXPECT_EQ(RowsOf("Goods/Rows"), 4);
  Touch("Tabs/Rank");
  Pass(0.5);
  Picture("match-empty");
  EXPECT_TRUE(Find("Rank/Empty"));
  PressBack();
  Pass(1);

  std::vector<std::shared_ptr<Kivra::IndividualRankingRank>> ranks;
  for (int i = 1; i <= 200; i++) {
    ranks.push_back(std::make_shared<Kivra::IndividualRankingRank>());
    // Ranks go up in thousands while the ids count from 1. The player's id 100 therefore belongs
    // to the row with rank 100 * 1000 = 100,000, the same rank as in the status below.
    ranks.back()->SetRank(i * 1000);
    ranks.back()->SetAvatarId(i);
    ranks.back()->SetAvatarName("Maximiliane von der Sonnenblumenwiese");
    ranks.back()->SetTotalScore(9'999'999'999);
  }
  auto own = std::make_shared<Kivra::IndividualRankingAvatarStatus>();
  own->SetAvatarId(100);
  own->SetTotalScore(9'999'999'999);
  own->SetRank(100'000);
  // The answer was given a shared pointer to this round, so it is filled here and opened again
  // without being rebuilt.
  round->SetIndividualRankingRanks(ranks);
  round->SetIndividualRankingAvatarStatus(own);
  IndividualRankingMatchWidget::Open(answer);
  Pass(1);
  Picture("match-long");
  Touch("Tabs/Rank");
  Pass(0.5);
  Picture("match-ranks-long");
  // While the player's own row is scrolled out of the list, it is repeated at the top or the bottom edge.
  auto* rows = Find("Place/Rows")->GetComponent<UIReuseGrid>();
  // The player's row has index 99 of 200. From the top of the list it lies further down, so its
  // copy is at the bottom edge, where y is negative.
  EXPECT_LT(Find("Mine/Rank")->LocalPosition().y, 0);
  // Position 97 brings index 99 into view, so the copy must vanish. At 150 the row lies above the
  // view, and the copy moves to the top edge with a positive y.
  rows->SetPosition(97);
  Pass(0.5);
  EXPECT_FALSE(Find("Mine/Rank"));
  rows->SetPosition(150);
  Pass(0.5);
  EXPECT_GT(Find("Mine/Rank")->LocalPosition().y, 0);
}

}  // namespace
