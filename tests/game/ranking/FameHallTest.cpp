#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/data/social/RankingListData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/people/SocialInfoWidget.h"
#include "game/ui/screens/ranking/RankingWidget.h"
#include "game/ui/screens/ranking/board/RankingList.h"
#include "schema/wire/Fame.h"
#include "tests/support/game/PlayedTown.h"

#include <gmock/gmock.h>

namespace {

// The halls of fame and their walls for comments. The first hall has six comments.
class FameHall : public PlayedTown {
 protected:
  void OpenRankings(UIRankingTab tab = UIRankingTab::FameHall) {
    UIManager::Instance().ChangeToGUIView<RankingWidget>(RankingWidget::kID, GUIViewOption::Default,
                                                         [tab](RankingWidget& page) { page.ShowRankingOfType(tab); });
    WaitFor("Ranking Widget/Child");
    Pass(1);
  }
  void OpenHalls() {
    OpenRankings(UIRankingTab::Fame);
    Touch("Tabs/1");
    WaitForAnswer("FameHallRecordReq");
  }
  static int Comments() { return Find("Wall/Panel")->ChildCount(); }
  static bool MayWrite() { return Find("FameHall/Button")->GetComponent<TButtonEnabler>()->enableButton; }
  void Write(const std::string& text) {
    Touch("FameHall/Button");
    WaitFor("Doddle Widget/Input");
    Pass(0.5);
    Touch("Doddle Widget/Input");
    Type(text);
    Touch("Doddle Widget/OK");
  }
};

TEST_F(FameHall, ShowsTheMostFamousAndWhatIsWrittenForThem) {
  Enter(R"({"Neighbour": {"AvatarFame": {"FamePoint": 0}}})");
  OpenHalls();
  Pass(0.5);
  EXPECT_GT(Comments(), 0);
  EXPECT_LT(Comments(), 6) << "they come one by one";
  Pass(3);
  EXPECT_EQ(Comments(), 6);
  Picture("hall-first");
  EXPECT_EQ(TextOf("Place1/UserName"), "Sorrel");

  engine::SceneObject* sorrel = WaitFor("Ranker Camera/Equip");
  float before = sorrel->LocalAngles().y;
  engine::Vector2 figure = PointOf(Find("Place1/Look"));
  Drag(figure, figure + engine::Vector2{50, 0});
  EXPECT_GT(std::abs(sorrel->LocalAngles().y - before), 20);

  // In the third hall one of the players does not exist any more. The last hall is empty.
  Touch("Halls/3");
  Pass(1);
  Picture("hall-third");
  EXPECT_EQ(TextOf("Place3/UserName"), "Gone away");
  Touch("Place3/UserInfo/Who");
  Touch("Halls/5");
  Pass(1);
  Picture("hall-empty");
  EXPECT_TRUE(IsWritten("Nobody has made it into this hall yet."));
  EXPECT_FALSE(MayWrite());
  EXPECT_FALSE(Find("Ranker Camera"));

  // Data that is still recent is not requested again.
  Touch("Halls/1");
  EXPECT_EQ(servers->CountOf("FameHallRecordReq"), 3);
  Pass(0.5);
  Touch("Place1/UserInfo/Who");
  WaitFor(SocialInfoWidget::kID.data());
}

TEST_F(FameHall, KeepsAnOwnCommentButNoRefusedOne) {
  Enter();
  OpenHalls();
  Pass(3);
  Write("Lanterns up!");
  Pass(1);
  EXPECT_EQ(Comments(), 7);
  EXPECT_FALSE(MayWrite());
  EXPECT_THAT(TextOf("FameHall/Button/Label"), testing::StartsWith("00:0"));
  Picture("hall-written");

  // The time until the next comment holds in all halls, and also after the page was closed.
  Touch("Halls/2");
  Pass(1);
  EXPECT_FALSE(MayWrite());
  Touch("Tabs/0");
  Pass(1);
  Touch("Tabs/1");
  Pass(3);
  EXPECT_FALSE(MayWrite());
  EXPECT_EQ(Comments(), 7);
  Skip(60);
  EXPECT_TRUE(MayWrite());
  EXPECT_EQ(TextOf("FameHall/Button/Label"), "Write on the wall");

  servers->Misbehave("FameHallCommentAddReq", {.Result = static_cast<int>(Kivra::FameHallResult::BadCommentText)});
  Write("Not this one");
  // Until the refusal closes the screen, the wall must not show the refused comment.
  for (; Find("Wall/Panel"); Pass(0.01)) EXPECT_LE(Comments(), 7);
  TakeComplaints();

  // The comments are too old by now and are requested again. The player's own comment is among them.
  int asked = servers->CountOf("FameHallCommentReq");
  OpenHalls();
  WaitForAnswer("FameHallCommentReq", asked + 1);
  Pass(3);
  EXPECT_EQ(Comments(), 7);
  EXPECT_TRUE(MayWrite());
  EXPECT_TRUE(IsWritten("Lanterns up!"));
}

TEST_F(FameHall, IsThereForWhoCloseItAndComeBackBeforeTheAnswer) {
  Enter();
  OpenRankings(UIRankingTab::Fame);
  servers->Misbehave("FameHallRecordReq", {.Delay = 4});
  Touch("Tabs/1");
  Touch("Ranking Widget/Close");
  Pass(1);
  OpenRankings();
  Pass(5);
  EXPECT_EQ(TextOf("Place1/UserName"), "Sorrel");
}

TEST_F(FameHall, AFullWallLosesItsOldestComment) {
  std::string comments;
  for (int i = 0; i < 50; i++) {
    comments += (i ? ", " : "") + std::string(R"({"WriterId": 1000000000077770000, "Text": "Comment )") +
                std::to_string(i) + "\"}";
  }
  Enter(R"({"Society": {"FameHalls": {"1": [)" + comments + "]}}}");
  OpenRankings();
  // The player's own comment must not keep the other ones from being loaded.
  Write("There is always room for one more lantern on this old wall!");
  EXPECT_LT(Comments(), 20);
  Pass(16);
  Picture("hall-full");
  EXPECT_EQ(Comments(), 50);
  EXPECT_TRUE(IsWritten("one more lantern"));
  EXPECT_FALSE(IsWritten("Comment 0"));
  EXPECT_TRUE(IsWritten("Comment 49"));
}

TEST_F(FameHall, HasRoomForLongNamesAndWords) {
  std::string longest(60, 'W');
  Enter(R"({"Society": {"Folk": {"Sorrel": {"Nickname": "Wilhelmina Marmalade"}},
                        "FameHalls": {"1": [{"WriterId": 1000000000077770000, "Text": ")" +
        longest + R"("}]}}})");
  OpenRankings();
  Picture("hall-long");
  auto* comment = Find("Wall/Panel")->Child(0)->At<engine::Sprite>("BG");
  EXPECT_LT(comment->Width(), 400);
}

TEST_F(FameHall, ALateAnswerDisturbsNobody) {
  Enter();
  servers->Misbehave("FameHallRecordReq", {.Delay = 3});
  OpenHalls();
  Touch("Child/Right");
  Pass(4);
  EXPECT_EQ(WidgetManager::Instance().Get<RankingWidget>()->ChoseRankTab(), UIRankingTab::DailyRanking);
  EXPECT_FALSE(Find("FameHall"));
  // The late answer about the halls is still used. The figure of a player who was chosen in a ranking does not appear
  // in the hall.
  servers->Misbehave("RankingRankerReq", {.Delay = 2});
  WidgetManager::Instance().Get<RankingWidget>()->rankingList->OnClickSlot(1);
  Touch("Tabs/1");
  Pass(4);
  EXPECT_EQ(engine::Finger::FindAll("Ranker Camera").size(), 3);
  EXPECT_EQ(servers->CountOf("FameHallRecordReq"), 1);
  EXPECT_EQ(TextOf("Place1/UserName"), "Sorrel");
}

}  // namespace
