/*
 * Plays through the ranking page in a running town and compares what the player sees with what the
 * servers were asked. The tests first enter the town with a chosen end of the turn, then open the
 * page and touch, drag or wait. That order matters, because the page needs the town's data and the
 * servers can only be told to misbehave once they run. Several tests delay or replace an answer,
 * to show that closing, reopening or changing tabs neither loses results nor mixes them up.
 */
#include "engine/platform/log/Census.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/ranking/RankingWidget.h"
#include "game/ui/screens/ranking/board/RankingList.h"
#include "schema/wire/Fame.h"
#include "schema/wire/Ranking.h"
#include "tests/support/game/PlayedTown.h"

#include <gmock/gmock.h>

namespace {

// The rankings of the best players. Wren, who plays here, is at place 42.
class Rankings : public PlayedTown {
 protected:
  // `endsAt` is the end of the present turn, in the format of the sandbox's world files.
  void EnterDuringTurn(const std::string& endsAt = "today+1.00:00:00", const std::string& player = "{}") {
    // Both arguments are pasted in as text: `endsAt` lands between quotes, while `player` must be
    // a whole JSON object. The defaults give {"Operators": {"RankingTurnEndAt":
    // "today+1.00:00:00"}, "Player": {}}.
    Enter(R"({"Operators": {"RankingTurnEndAt": ")" + endsAt + R"("}, "Player": )" + player + "}");
  }
  void OpenPage(UIRankingTab tab) {
    // This skips the way through the hub. The callback holds `tab` by value, so it does not depend
    // on this call still running when it is invoked.
    UIManager::Instance().ChangeToGUIView<RankingWidget>(RankingWidget::kID, GUIViewOption::Default,
                                                         [tab](RankingWidget& page) { page.ShowRankingOfType(tab); });
    WaitFor("Ranking Widget/Inner");
    Pass(1);
  }
  // Returns the row of the player with this name, or nullptr if the list does not show it.
  engine::SceneObject* RowOf(const std::string& nickname) {
    // Inactive rows are passed over, whatever name they hold. The result is the "Child" of the row
    // and not the row itself, so it can be tapped directly.
    for (engine::SceneObject* row : Find("List/Rows")->Children()) {
      auto* name = row->At<engine::Label>("Child/Info/Name");
      if (row->IsActive() && *name->text == nickname) return row->At("Child");
    }
    return nullptr;
  }
  // The count is never reset here, so a check must allow for the requests of earlier steps, as
  // ATurnEndsAndPaysOnce does with `asked`.
  int Asked(const char* request) const { return servers->CountOf(request); }
};

TEST_F(Rankings, LeadFromTheHubToTheTownOfTheBest) {
  EnterDuringTurn();
  Touch("Header/Ranking");
  Pass(1);
  Tap(Find("FirstOrdSelec Widget/Slots")->Child(2));
  WaitFor("Ranking Widget/Inner");
  Pass(1);
  Picture("ranking-day");
  EXPECT_EQ(Find("List/Rows")->GetComponent<UIReuseGrid>()->Items().size(), 100);
  EXPECT_EQ(Asked("RankingRankerReq"), 0) << "the best is told with the ranking";

  engine::SceneObject* sorrel = WaitFor("Ranker Camera/Equip");
  float before = sorrel->LocalAngles().y;
  engine::Vector2 figure = PointOf(Find("UserInfo/InnerBG"));
  Drag(figure, figure + engine::Vector2{60, 0});
  // A drag of 60 to the side has to turn the figure by more than 20 degrees. Only the size of the
  // turn is checked, not its direction.
  EXPECT_GT(std::abs(sorrel->LocalAngles().y - before), 20);

  Tap(RowOf("Pike"));
  WaitForAnswer("RankingRankerReq");
  Pass(0.5);
  Picture("ranking-second");
  Tap(RowOf("Sorrel"));
  Tap(RowOf("Pike"));
  Pass(0.5);
  // Of the three taps only the first one on Pike asks. Sorrel came with the ranking, and the
  // second tap on Pike must use the answer that is already there.
  EXPECT_EQ(Asked("RankingRankerReq"), 1);

  Tap(RowOf("Sorrel"));
  Touch("UserInfo/Button");
  // The first of these requests belongs to the arrival in Wren's own town, so the journey to
  // Sorrel is over with the second.
  WaitForAnswer("TownLoadFinishedReq", 2);
  constexpr std::int64_t kSorrel = 1000000000024680000;
  EXPECT_EQ(Town().ID, kSorrel);
}

TEST_F(Rankings, TheOwnPlaceStaysInView) {
  EnterDuringTurn();
  OpenPage(UIRankingTab::EncasementMonth);
  auto* rows = Find("List/Rows")->GetComponent<UIReuseGrid>();
  engine::SceneObject* mine = WaitFor("Pinned/Mine");
  EXPECT_EQ(TextOf("Pinned/Mine/Name"), "Wren");
  // The pinned row starts at the bottom, because place 42 is still further down the list. Its
  // height is kept to show later that it has moved to the top.
  float below = mine->LocalPosition().y;
  // Position 40 brings place 42 into view, so the pinned copy must vanish. Position 60 leaves it
  // above the view, and the copy must come back at a greater height.
  rows->SetPosition(40);
  Pass(0.2);
  EXPECT_FALSE(mine->IsActive()) << "it is in the list";
  ASSERT_TRUE(RowOf("Wren"));
  Picture("ranking-own-row");
  rows->SetPosition(60);
  Pass(0.2);
  EXPECT_TRUE(mine->IsActive());
  EXPECT_GT(mine->LocalPosition().y, below);

  Tap(mine->At("Child"));
  Pass(0.5);
  Picture("ranking-own-figure");
  // Wren's own figure can be looked at, but the button that leads to another player's town is
  // disabled. The figure also needs no request.
  EXPECT_FALSE(Find("UserInfo/Button")->GetComponent<TButtonEnabler>()->enableButton);
  EXPECT_EQ(Asked("RankingRankerReq"), 0);
}

TEST_F(Rankings, FameRisesOrFallsAtTheEndOfTheTurn) {
  EnterDuringTurn("today+1.00:00:00", R"({"AvatarFame": {"FameRef": 4, "FamePoint": 600}})");
  OpenPage(UIRankingTab::Fame);
  // The 600 points lie between the two marks: 2,000 would raise the grade and 250 is the mark for
  // falling.
  EXPECT_EQ(TextOf("Fame/Score/Thumb"), "600");
  EXPECT_EQ(TextOf("Fame/Up/Thumb"), "2,000");
  EXPECT_EQ(TextOf("Fame/Down/Thumb"), "250");
  finger.Press(PointOf(Find("Fame/Up/Thumb")));
  Pass(0.7);
  // The explanation is looked at while the finger is still down, so the picture and the check must
  // come before the release.
  Picture("ranking-fame");
  EXPECT_TRUE(IsWritten("you rise a grade when you"));
  finger.Release();
  Pass(1);
  Touch("FameIconBG/Button");
  WaitFor("Fame Reward Info Widget");
  Pass(1);
  Picture("ranking-grades");
}

TEST_F(Rankings, ATurnEndsAndPaysOnce) {
  // Twenty seconds are enough to open the page and see the countdown in seconds, and short enough
  // for the turn to end while the test waits for the results.
  EnterDuringTurn("now+00:00:20");
  OpenPage(UIRankingTab::DailyRanking);
  EXPECT_TRUE(IsWritten("s left"));
  int asked = Asked("RankingRecordReq");
  // Touching the tab that is already open must not keep the results of the finished turn from being shown.
  Touch("Tabs/2");
  WaitFor("RankingResult Widget/Rows");
  Pass(1);
  Picture("ranking-results");
  // Touching the open tab and the end of the turn together may cost just one new request for the
  // ranking.
  EXPECT_EQ(Asked("RankingRecordReq"), asked + 1);
  EXPECT_EQ(Asked("RankingResultRecordReq"), 2);

  int coins = Me().Money->Coin();
  Touch("RankingResult Widget/00/Button");
  WaitForAnswer("RankingRewardCollectReq");
  Pass(2);
  EXPECT_EQ(Me().Money->Coin(), coins + 500);
  EXPECT_EQ(TextOf("RankingResult Widget/00/Button"), "Collected");
  EXPECT_FALSE(Find("RankingResult Widget/00/Button")->GetComponent<TButtonEnabler>()->enableButton);

  // The button leads to the rewards that are left, and when all are collected, to those that the next turn offers.
  PressBack();
  Pass(1);
  Touch("Reward/Button");
  Pass(1);
  for (int row = 1; row <= 3; row++) {
    Touch("RankingResult Widget/0" + std::to_string(row) + "/Button");
    // The first row was collected above, so row 1 waits for the second answer, row 2 for the third
    // and row 3 for the fourth.
    WaitForAnswer("RankingRewardCollectReq", row + 1);
    Pass(1);
  }
  Picture("ranking-results-collected");
  PressBack();
  Pass(1);
  Touch("Reward/Button");
  WaitFor("RankingReward Widget/Rows");
  Pass(1);
  Picture("ranking-rewards");
  // Place 42 falls between 11 and 50, so the mark stands in row 4 and must be missing from row 3.
  EXPECT_EQ(TextOf("RankingReward Widget/4/Mine"), "No. 11~No. 50");
  EXPECT_FALSE(Find("RankingReward Widget/3/Mine"));
  PressBack();
  Pass(1);
  Touch("Tabs/5");
  Pass(1);
  Touch("Reward/Button");
  Pass(1);
  Picture("ranking-luck");
  EXPECT_TRUE(IsWritten("+2.50%"));
}

TEST_F(Rankings, ClosedAndOpenedBeforeTheAnswerTheyStillShowTheResults) {
  EnterDuringTurn("now+00:00:20");
  // With 25 seconds gone the turn of 20 seconds is over before the page is opened, so the results
  // are wanted at once.
  Pass(25);
  servers->Misbehave("RankingResultRecordReq", {.Delay = 3});
  OpenPage(UIRankingTab::DailyRanking);
  // The page closes while the answer is still 3 seconds away, and is opened again half a second
  // later. The results must appear although the page that asked first is gone.
  UIManager::Instance().ChangeToBasicState();
  Pass(0.5);
  OpenPage(UIRankingTab::DailyRanking);
  WaitFor("RankingResult Widget/Rows");
}

TEST_F(Rankings, ClosedAndOpenedBeforeTheAnswerTheyStillShowWhoIsChosen) {
  EnterDuringTurn();
  Pass(10);  // otherwise a request of the arrival could come between those of this test
  OpenPage(UIRankingTab::DailyRanking);
  servers->Misbehave("RankingRankerReq", {.Delay = 4});
  Tap(RowOf("Pike"));
  UIManager::Instance().ChangeToBasicState();
  Pass(0.5);
  OpenPage(UIRankingTab::DailyRanking);
  // The tap before closing made one request. These three may add only one more, which gives 2 and
  // not 4.
  for (int touch = 0; touch < 3; touch++) Tap(RowOf("Pike"));
  WaitForAnswer("RankingRankerReq", 2);
  Pass(10);
  EXPECT_EQ(servers->CountOf("RankingRankerReq"), 2) << "more touches ask no more";
}

TEST_F(Rankings, ServersThatAreLateWithTheNextTurnAreNotPestered) {
  EnterDuringTurn();
  auto late = std::make_shared<Kivra::RankingRecordAck>();
  auto over = std::make_shared<Kivra::Ranking>();
  over->SetTurnCloseAt(engine::DateTime(2025, 12, 31));
  // The answer holds nothing but a turn that has closed, so the page still lacks the next one and
  // has reason to ask again. kAlways keeps this answer for the repeated requests too.
  late->SetRanking(over);
  servers->Misbehave("RankingRecordReq", {.Instead = late}, Sandbox::kAlways);
  OpenPage(UIRankingTab::EncasementMonth);
  Pass(20);
  // Over these 20 seconds the upper limit rules out asking in every frame, and the lower one shows
  // that the page does not give up after the first late answer.
  EXPECT_LE(Asked("RankingRecordReq"), 6);
  EXPECT_GE(Asked("RankingRecordReq"), 3);
}

TEST_F(Rankings, NobodyIsFamousYet) {
  EnterDuringTurn();
  // The answer is left as it was constructed, with no ranks set, so the page must do without a
  // best player to show.
  servers->Misbehave("FameRankingRecordReq", {.Instead = std::make_shared<Kivra::FameRankingRecordAck>()});
  OpenPage(UIRankingTab::Fame);
  Picture("ranking-empty");
  EXPECT_TRUE(IsWritten("Nobody has a place yet."));
  EXPECT_FALSE(Find("UserInfo/Button"));
}

TEST_F(Rankings, ALateAnswerDisturbsNobody) {
  EnterDuringTurn();
  servers->Misbehave("FameRankingRecordReq", {.Delay = 3});
  OpenPage(UIRankingTab::Fame);
  Touch("Child/Right");
  Touch("Child/Right");
  // The answer needs 3 seconds, so it comes while another tab is open. It must neither switch the
  // tab back nor build the fame page.
  Pass(4);
  EXPECT_EQ(WidgetManager::Instance().Get<RankingWidget>()->ChoseRankTab(), UIRankingTab::DailyRanking);
  EXPECT_FALSE(Find("Inner/Fame"));

  // The player who was chosen last is shown, even if the answer about another one comes later.
  servers->Misbehave("RankingRankerReq", {.Delay = 2});
  Tap(RowOf("Pike"));
  Tap(RowOf("Sorrel"));
  // Sorrel is shown without a request, while the answer about Pike takes 2 seconds. The reference
  // must still hold after 3 seconds, which means that Pike's figure has not replaced this one.
  engine::Ref<engine::SceneObject> sorrel = Find("Ranker Camera");
  Pass(3);
  EXPECT_TRUE(sorrel);
}

TEST_F(Rankings, AHundredFiguresLeaveNoMoreThanOne) {
  EnterDuringTurn();
  OpenPage(UIRankingTab::DailyRanking);
  auto* list = WidgetManager::Instance().Get<RankingWidget>()->rankingList.Get();
  auto choose = [&](int place) {
    list->OnClickSlot(place);
    Pass(0.2);
    return engine::Census::Take();
  };
  choose(1);
  // The measure is taken after the second choice, so it already includes one change of figure.
  auto one = choose(2);
  for (int place = 3; place < 99; place++) choose(place);
  auto all = choose(99);
  using enum engine::Census::Kind;
  // Places count from 0 here. Place 0 is the best player, who comes with the ranking, so places 1
  // to 99 make 99 requests.
  EXPECT_EQ(Asked("RankingRankerReq"), 99);
  // After the measure 97 more figures are chosen. Losing a single object for each would add 97,
  // far above the 20 allowed.
  EXPECT_LE(all[Objects], one[Objects] + 20);
  EXPECT_LE(all[Textures], one[Textures] + 2);
}

}  // namespace
