/*
 * Plays through the guild contest as a player would: it touches buttons, waits for the server's
 * answers and looks at what the window shows. The window is reached from the HUD, from the board
 * on the guild's land or by opening it directly. Waiting matters throughout, since a part can be
 * checked only after the answer has come and the window has had time to build. The last test needs
 * no window and checks how a reward record becomes a list of prizes.
 */
#include "engine/widgets/InterfaceRoot.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/locators/ClearOfHud.h"
#include "game/ui/screens/guild/contests/ActivityAwardWidget.h"
#include "game/ui/screens/guild/contests/ActivityWidget.h"
#include "schema/wire/Activity.h"
#include "tests/game/guild/PlayedGuild.h"
#include "tests/support/game/Records.h"

#include <gmock/gmock.h>

namespace {

class GuildContest : public PlayedGuild {
 protected:
  // Looked up at each call, because the window comes and goes. IsShown and Ranks go through it and
  // need the window to be open.
  static engine::SceneObject* Screen() { return Find("ActivityWidget"); }
  static bool IsShown(const char* part) { return Screen()->At(std::string("Child/") + part)->IsActive(); }
  static UIReuseGrid* Ranks(int tab) {
    return Screen()->At<UIReuseGrid>("Child/Views/" + std::to_string(tab) + "/RankList/View/Rows");
  }
  void OpenFromHud() {
    Touch("AllianceRank");
    WaitForAnswer("ActivityRankReq");
    Pass(1);
  }
};

TEST_F(GuildContest, TheOwnGuildStaysInSight) {
  Enter();
  Touch("Friend");
  Pass(1);
  Touch("AllianceRank");  // this button, like the others of the HUD, does nothing while a window is open
  Pass(1);
  Touch("Friend Widget/Close");
  Pass(1);
  OpenFromHud();
  Picture("contest-ranking");
  ASSERT_GT(Ranks(2)->Items().size(), 60u);
  auto* mine = Screen()->At("Child/Mine/Rank");
  EXPECT_TRUE(mine->IsActive());
  EXPECT_LT(mine->LocalPosition().y, 0) << "it is further down";
  int place = std::stoi(TextOf("Mine/Rank/Child/Rank"));
  // Scrolling to place - 2 brings the own row into view, so its pinned copy hides. With place + 5
  // the row lies above the view, and the copy returns at the upper edge, where y is positive.
  Ranks(2)->SetPosition(place - 2);
  Pass(0.5);
  EXPECT_FALSE(mine->IsActive());
  Ranks(2)->SetPosition(place + 5);
  Pass(0.5);
  EXPECT_TRUE(mine->IsActive());
  EXPECT_GT(mine->LocalPosition().y, 0);
  Picture("contest-own-above");

  Touch("Tabs/3");
  Pass(0.5);
  Picture("contest-before");
  std::string best = TextOf("Views/3/RankList/View/Rows/Child/Association");
  Touch("History/Spinner");
  Pass(0.3);
  Touch("Drop-down List/2 rounds ago");
  Pass(0.5);
  EXPECT_NE(TextOf("Views/3/RankList/View/Rows/Child/Association"), best);
  // A past round has nothing left to count down to.
  EXPECT_FALSE(IsShown("Countdown"));
}

TEST_F(GuildContest, TheBoardShowsTheRoundsAndTheirPrizes) {
  ArriveOnGuildLand();
  TouchFixture(IdentifierType::AllianceActivity);
  Await("ActivityWidget");
  Picture("contest-rounds");
  EXPECT_TRUE(IsShown("Countdown"));
  auto rows = Screen()->At("Child/Views/1/RoundList/View/Rows")->Children();
  // The round that is going on shows its prizes where the next row shows a date.
  EXPECT_TRUE(rows.at(0)->At("Prizes")->IsActive());
  EXPECT_FALSE(rows.at(0)->At("Date")->IsActive());
  EXPECT_FALSE(rows.at(1)->At("Prizes")->IsActive());
  EXPECT_TRUE(rows.at(1)->At("Date")->IsActive());

  // The finger stays down, since the tooltip comes from holding the item and not from a short
  // touch.
  finger.Press(PointOf(rows.at(0)->At("Goods/2")));
  Pass(0.5);
  EXPECT_TRUE(Find("Tooltip Storage Item"));
  finger.Release();
  Pass(2);  // the tooltip stays a while, so that its button can be touched
  EXPECT_FALSE(Find("Tooltip Storage Item"));

  Touch("Prizes");
  Await("ActivityAwardWidget");
  Picture("contest-prizes");
  Touch("ActivityAwardWidget/Close");
  WaitUntil([] { return !Find("ActivityAwardWidget"); });
  EXPECT_TRUE(Screen());
  Touch("ActivityWidget/Close");
  WaitUntil([] { return !Find("ActivityWidget"); });
}

TEST_F(GuildContest, TheLastHourIsSecretAndANewRoundIsAwaited) {
  situation = "Festival";
  Enter();
  OpenFromHud();
  EXPECT_FALSE(IsShown("Mask"));
  Touch("ActivityWidget/Close");
  WaitUntil([] { return !Find("ActivityWidget"); });
  Skip(61 * 60);
  Touch("AllianceRank/Time");
  // The first answer belongs to OpenFromHud. This has to wait for the second, which is why that
  // helper is not used again.
  WaitForAnswer("ActivityRankReq", 2);
  Pass(1);
  EXPECT_TRUE(IsShown("Mask"));
  Picture("contest-secret");
}

TEST_F(GuildContest, ARoundBeginsWhileItIsAwaited) {
  Enter(R"({"Contest": {"Seasons": {"0": {"Rounds": {"0": {"StartTime": "now+00:05:00"}}}}}})");
  ActivityWidget::Open();
  Await("ActivityWidget");
  auto* row = Screen()->At("Child/Views/1/RoundList/View/Rows")->Children().front();
  EXPECT_TRUE(row->At("Date")->IsActive());
  EXPECT_FALSE(row->At("Prizes")->IsActive() || IsShown("Countdown"));
  // The window stays open while the round begins, and the row is not looked up again: the same row
  // has to switch from its date to its prizes.
  Skip(5 * 60);
  Pass(1);
  EXPECT_FALSE(row->At("Date")->IsActive());
  EXPECT_TRUE(row->At("Prizes")->IsActive() && IsShown("Countdown"));
}

TEST_F(GuildContest, ItsFlagGoesWithTheGuild) {
  Arrive();
  EXPECT_TRUE(Find("AllianceRank"));
  const auto& screen = *WidgetManager::Instance().GetUIRoot()->object;
  // A point 25 units below the time on the flag, in the coordinates of the UI root. ClearOfHud
  // must move a 10 by 10 area away from there.
  engine::Vector2 secondLine = screen.PointToLocal(Find("AllianceRank/Time")->Position()).XY() - engine::Vector2(0, 25);
  EXPECT_NE(ClearOfHud(secondLine, {10, 10}), secondLine) << "signs would lie over how long it goes on";
  NetworkHelper::SendAssociationDissolveReq(Guild().AssociationId());
  WaitUntil([] { return !Guild().IsJoinAssoiac(); });
  Pass(0.5);
  EXPECT_FALSE(Find("AllianceRank"));
}

TEST_F(GuildContest, PrizesAreOrderedAndUnknownOnesLeftOut) {
  Enter();
  auto reward = RecordOf<Kivra::ActivityRewardInConf>(R"({
      "EAG": 5, "ElfToken": 3, "Icon": true, "Ticket": [{"ItemRef": 1, "Count": 1}, {"ItemRef": 3002, "Count": 2}],
      "EquipmentFragment": [{"ItemRef": 9999999, "Count": 1}],
      "Stuff": [{"ItemRef": 50001, "Count": 1}], "StuffChairman": [{"ItemRef": 50003, "Count": 4}]})");
  std::vector<std::tuple<TItemType, int, int, bool>> awards;
  for (auto& [item, chairmanOnly] : ActivityAwardSlotData::GetRandAwardsData(*reward)) {
    awards.emplace_back(item.type, item.itemRef, item.count, chairmanOnly);
  }
  using Award = decltype(awards)::value_type;
  // The order is not that of the record: EAG stands first there but comes third here, as Coin.
  // Icon counts as one LvFrome. Ticket 1 and fragment 9999999 are unknown and dropped, and the
  // item from StuffChairman is the one marked for the chairman.
  EXPECT_THAT(awards,
              testing::ElementsAre(Award(TItemType::ElfToken, 0, 3, false), Award(TItemType::LvFrome, 0, 1, false),
                                   Award(TItemType::Coin, 0, 5, false), Award(TItemType::Ticket, 3002, 2, false),
                                   Award(TItemType::Stuff, 50001, 1, false), Award(TItemType::Stuff, 50003, 4, true)));
  // A range of a single place is written as one number.
  EXPECT_EQ(ActivityAwardSlotData::GetRankString(3, 3), "3");
  EXPECT_EQ(ActivityAwardSlotData::GetRankString(4, 10), "4 - 10");
}

}  // namespace
