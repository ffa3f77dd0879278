/*
 * Plays the friend list, the search for players, the notices of new followers and the invitations
 * by touching their screens. Rows are read in two ways: through the cells on the screen, which
 * exist only for what is in view, and through the grid's items, which hold all that has been
 * loaded. Followers arrive in pages of 20 as the player drags the list, and several tests drop,
 * delay or refuse requests to see that the screens recover. Most waits are for a named answer
 * followed by a short pause in which the screen can settle.
 */
#include "engine/platform/device/Screen.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/FollowerListData.h"
#include "game/data/social/FriendListData.h"
#include "game/data/social/SocialMailBoxData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/people/FriendRecommendWidget.h"
#include "game/ui/screens/people/FriendSlot.h"
#include "game/ui/screens/people/FriendWidget.h"
#include "schema/wire/Friend.h"
#include "tests/game/people/PlayedPeople.h"

#include <gmock/gmock.h>

namespace {

class Friends : public PlayedPeople {
 protected:
  void OpenFriends() {
    Touch("Friend");
    WaitFor("Friend Widget/Tabs");
    Pass(1.5);
  }
  void OpenTab(int tab) {
    Touch("Friend Widget/Tabs/" + std::to_string(tab));
    Pass(1);
  }
  // Walks the rows from 0 until one has no cell, so it gives only what is in view. That is the
  // whole list when it is short; for long lists the tests count the grid's items instead.
  static std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (int i = 0; FindCell(i); i++) names.push_back(Cell(i)->GetComponent<FriendSlot>()->userNameLabel->text);
    return names;
  }
  // Usable only while the friend screen exists, since the widget is not checked for null.
  static UIReuseGrid& Grid() { return *WidgetManager::Instance().Get<FriendWidget>()->uiGrid; }
};

TEST_F(Friends, EachTabListsItsPlayersAndATownIsVisitedFromItsRow) {
  Arrive();
  OpenFriends();
  Picture("friends");
  EXPECT_THAT(Names(), testing::ElementsAre("Marlow"));
  // The index is the number of the tab. Tab 0 has been checked just above, so the loop starts at
  // 1, and tabs 2 and 3 must show the notice for an empty list.
  const std::vector<std::vector<std::string>> listed = {{"Marlow"}, {"Marlow", "Tansy"}, {},        {},
                                                        {"Marlow"}, {"Marlow"},          {"Marlow"}};
  for (int tab = 1; tab <= 6; tab++) {
    OpenTab(tab);
    Picture("tab-" + std::to_string(tab));
    EXPECT_THAT(Names(), testing::ElementsAreArray(listed[static_cast<std::size_t>(tab)])) << tab;
    EXPECT_EQ(Find("Friend Widget/Empty") != nullptr, listed[static_cast<std::size_t>(tab)].empty()) << tab;
  }
  OpenTab(5);
  Touch("SpecialtyGrade/Selected");
  Pass(0.5);
  Picture("grades");
  Touch("Tooltip/3/BG");
  Pass(0.5);
  // The chosen grade works as a filter, and Marlow does not pass it.
  EXPECT_THAT(Names(), testing::IsEmpty());

  OpenTab(0);
  Touch("FriendSlot: 0/Button");
  WaitUntil([] { return Data().Town && Data().Town->ID == Sandbox::kNeighbour && IsFree(); }, 60);
  Pass(2);
  Touch("Friend");
  Pass(2);
  OpenTab(2);
  Picture("visited");
  EXPECT_FALSE(Find("Friend Widget/Tabs/8"));
  // The same tab was empty at home, so its content depends on the town that the player is in.
  EXPECT_THAT(Names(), testing::ElementsAre("Marlow"));
}

TEST_F(Friends, TheWishForThePetsGivesWayToTwoOthers) {
  Arrive();
  OpenFriends();
  auto* row = Cell(0)->GetComponent<FriendSlot>();
  // Writes the bits into the row's data, redraws the row and joins the names of the visible marks.
  // The result "15" therefore means mark 1 and mark 5, not fifteen.
  auto marks = [row](int wishes) {
    row->cellData->FreindData->SetState(static_cast<Kivra::FriendState>(wishes));
    row->UpdateData(row->cellData);
    std::string shown;
    for (engine::SceneObject* mark : row->friendView->At("Help")->Children()) {
      if (mark->IsActiveSelf()) shown += mark->Name();
    }
    return shown;
  };
  EXPECT_EQ(marks(16 + 32), "15");
  // There is room for two marks. Bits 16 and 32 alone show marks 1 and 5, and when bit 2 is added
  // as a third wish, mark 2 takes the place of mark 5.
  EXPECT_EQ(marks(16 + 2 + 32), "12");
  EXPECT_EQ(marks(16 + 32 + 1 + 8), "15") << "the servers' other bits are no wishes";
}

// The servers send all friends in a single page.
TEST_F(Friends, AsManyAsThereMayBeAreListed) {
  std::string fans;
  // The comma is put before each name except the first, because JSON allows none after the last.
  for (int i = 1; i <= 100; i++) fans += (i > 1 ? ", \"Crowd " : "\"Crowd ") + std::to_string(i) + '"';
  Arrive(R"({"Operators": {"Visitors": 0}, "Society": {"Crowd": 100, "Friends": {"Player": [)" + fans + "]}}}");
  OpenFriends();
  Picture("hundred");
  EXPECT_EQ(Grid().Items().size(), 100u);

  // The screen gets wider, as when a phone is unfolded.
  ASSERT_FALSE(FindCell(9));
  engine::Screen::SetSize(1600, 720);
  // The new size takes effect in the game when the screen is measured again, so this comes after
  // SetSize.
  GameManager::MeasureScreen();
  Pass(0.1);
  Picture("hundred-wide");
  EXPECT_TRUE(FindCell(9));
}

TEST_F(Friends, AThousandFollowersComePageByPageEachWithTheirOwnName) {
  Arrive(R"({"Operators": {"Visitors": 0}, "Society": {"Crowd": 1000}})");
  OpenFriends();
  OpenTab(1);
  EXPECT_EQ(Grid().Items().size(), 20u);
  // A thousand followers fill fifty pages of 20, and the last page number is expected to be one
  // more than that.
  EXPECT_EQ(Data().Follower->LastPageNo, 51);
  // The list runs sideways, so dragging to the left brings up later rows. More than 40 items means
  // that at least two further pages have come, and a remainder of 0 that none was added in part or
  // left out.
  for (int i = 0; i < 12; i++) {
    Drag(engine::Vector2(1100, 150), engine::Vector2(100, 150), 0.2);
    Pass(0.5);
  }
  Picture("thousand");
  EXPECT_GT(Grid().Items().size(), 40u);
  EXPECT_EQ(Grid().Items().size() % 20, 0u);
  // Cells are used again for other rows while the list moves. Each visible one must show the name
  // that belongs to its present index; inactive ones are skipped because they may still hold an
  // old row.
  for (const auto& cell : Grid().ViewCells()) {
    if (!cell->object->IsActive()) continue;
    auto shown = std::dynamic_pointer_cast<FriendCellData>(Grid().GetItem(cell->CellDataIndex));
    EXPECT_EQ(cell->GetComponent<FriendSlot>()->userNameLabel->text.Value(), shown->FreindData->Nickname());
  }
}

TEST_F(Friends, APageThatIsLostOnItsWayIsAskedForWhenThePlayerPullsAgain) {
  Arrive(R"({"Operators": {"Visitors": 0}, "Society": {"Crowd": 100}})");
  OpenFriends();
  OpenTab(1);
  auto pull = [this] {
    for (int i = 0; i < 6; i++) {
      Drag(engine::Vector2(1100, 150), engine::Vector2(100, 150), 0.2);
      Pass(0.5);
    }
  };
  // From here on every request is dropped instead of sent. The hook does not belong to the
  // fixture, so it is cleared before the assertion can leave the test, or later tests would lose
  // their requests too.
  NetworkHelper::SendInstead = [](auto) { return NetworkHelper::DroppedRequest(); };
  pull();
  NetworkHelper::SendInstead = {};
  ASSERT_EQ(Grid().Items().size(), 20u);
  // The list must not believe that the lost page is still on its way, or it would never ask for it
  // again.
  pull();
  EXPECT_GE(Grid().Items().size(), 40u);
  EXPECT_EQ(Grid().Items().size() % 20, 0u);
}

TEST_F(Friends, TheRowOfTheTownThatOneIsInComesIntoViewAlsoWhenTheListComesLate) {
  Arrive(R"({"Operators": {"Visitors": 0}, "Society": {"Crowd": 100}})");
  OpenFriends();
  OpenTab(1);
  constexpr int kHost = 15;
  ASSERT_FALSE(FindCell(kHost));
  std::int64_t me = Data().Resident->ID;
  // Makes the client believe that it is in the town of the follower in row 15, which is out of
  // view, without travelling there.
  Data().Resident->ID = std::dynamic_pointer_cast<FriendCellData>(Grid().GetItem(kHost))->AvatarId();
  OpenTab(0);
  // An empty list has to be fetched again when the tab opens, so the rows come only after the
  // screen is shown. The scrolling to the host's row must wait for them.
  Data().Follower->FollowerList.clear();
  OpenTab(1);
  EXPECT_TRUE(FindCell(kHost));
  Data().Resident->ID = me;
}

TEST_F(Friends, AreFoundByNameAndNumberAndAdded) {
  Arrive();
  OpenFriends();
  Touch("FriendText/Add");
  WaitForAnswer("FriendRecommendationListReq");
  Pass(1);
  Picture("recommended");
  EXPECT_TRUE(IsWritten("Sorrel"));

  Touch("Friend Recommend Widget/Tabs/2");
  Pass(0.5);
  Picture("search");
  Touch("Query/Input");
  Type("Ta");
  Pass(0.3);
  Touch("Query/Search");
  WaitForAnswer("FriendSearchNicknameReq");
  Pass(1);
  EXPECT_TRUE(IsWritten("Tansy"));
  Touch("Query/DropDown/0");
  Pass(0.5);
  Picture("type");
  Touch("Query/DropDown/2");
  Pass(0.3);
  auto* input = Find("Query/Input")->GetComponent<engine::InputField>();
  // Set directly, so the letters reach the field whatever it accepts from the keyboard. The search
  // itself must then refuse them, without sending a request.
  input->text = "12ab";
  Pass(0.3);
  Touch("Query/Search");
  Pass(0.5);
  EXPECT_TRUE(IsWritten("digits only"));
  EXPECT_EQ(servers->CountOf("FriendSearchReq"), 0);
  input->text = "42";
  Pass(0.3);
  Touch("Query/Search");
  WaitForAnswer("FriendSearchReq");
  Pass(0.3);
  EXPECT_TRUE(IsWritten("Nobody found."));
  input->text = "1000000000012340000";  // the player's own number
  Pass(0.3);
  Touch("Query/Search");
  WaitForAnswer("FriendSearchReq", 2);
  Pass(0.3);
  EXPECT_FALSE(Find("FriendView"));
  // The blanks around the number must be ignored, as they easily come along when a number is
  // pasted.
  input->text = " 1000000000077770000 ";
  Pass(0.3);
  Touch("Query/Search");
  WaitForAnswer("FriendSearchReq", 3);
  Pass(1);
  Touch("FriendView/Add");
  WaitForAnswer("FriendAddReq");
  Pass(0.5);
  Picture("added");
  EXPECT_TRUE(IsWritten("You and Tansy are friends now."));
  EXPECT_TRUE(Find("FriendView/exist"));

  // The profile opens over the search, which is still there after the profile is closed.
  Touch("FriendView/Icon/BG");
  WaitForAnswer("AvatarPreviewReq");
  Pass(1);
  Picture("profile");
  Touch("SocialInfo Widget/Close");
  WaitUntil([] { return !Find("SocialInfo Widget"); });
  Touch("Friend Recommend Widget/Close");
  WaitFor("Friend Widget/Tabs");
  Pass(2);
  EXPECT_THAT(Names(), testing::UnorderedElementsAre("Marlow", "Tansy"));

  // A window that closes still gets notices until the end of the frame. They must do no harm.
  FriendRecommendWidget::Open(true, FriendRecommendWidget::RECOMMEND_TAB);
  WaitForAnswer("FriendRecommendationListReq", 2);
  Pass(1);
  WidgetManager::Instance().Get<FriendRecommendWidget>()->ForceHide();
  // Follows the closing without a pause, so that the notice arrives in the same frame.
  Data().Friend->ChangedAt.Touch();
}

// On a slow connection, the player closes the search before it has found anybody, and tries again.
TEST_F(Friends, ASearchThatIsOpenedAgainFindsTheSamePlayers) {
  Arrive();
  // The delay holds back only the first search, whose window is closed before the answer comes.
  // The second window sends the same search and must show its result, whatever becomes of the late
  // answer.
  servers->Misbehave("FriendSearchNicknameReq", {.Delay = 8});
  for (bool isAgain : {false, true}) {
    FriendRecommendWidget::Open(true, FriendRecommendWidget::SEARCH_TAB);
    Pass(1);
    Touch("Query/Input");
    Type("Ta");
    Pass(0.3);
    Touch("Query/Search");
    if (!isAgain) Touch("Friend Recommend Widget/Close");
    Pass(1);
  }
  WaitUntil([] { return IsWritten("Tansy"); });
}

TEST_F(Friends, WhoeverIsAddedFollowsBack) {
  // Both mailboxes start empty, so the one mail that is found later can only be the follower's.
  Arrive(R"({"Operators": {"Visitors": 0}, "Player": {"AvatarMail": null, "AvatarSocialMail": null}})");
  OpenFriends();
  Touch("FriendText/Add");
  WaitForAnswer("FriendRecommendationListReq");
  Pass(1);
  Touch("FriendView/Add");
  WaitForAnswer("FriendAddReq");
  Pass(1);
  Touch("Friend Recommend Widget/Close");
  WaitFor("Friend Widget/Tabs");
  Touch("Friend Widget/Close");
  WaitUntil([] { return IsFree(); });
  WaitFor("Floating Follower");
  Pass(0.5);
  Picture("follower");
  EXPECT_TRUE(IsWritten("Pike"));

  // The client asks for new mail every ten minutes, except while the player is taking something out of the mailbox.
  Me().SocialMailBox->TryLock();
  // Two seconds more than ten minutes, so that the time for asking has surely come.
  Skip(602);
  Me().SocialMailBox->Unlock();
  // The first request for mail is refused. Another one must follow ten minutes later, so a failure
  // must not end the asking.
  servers->Misbehave("SocialMailReq", {.Result = 1});
  Skip(602);
  WaitForAnswer("SocialMailReq");
  Skip(602);
  WaitForAnswer("SocialMailReq", 2);
  Touch("MenuBar");
  Touch("4-MailBox/BG");
  WaitFor("MailBox Widget/Tab");
  Pass(1);
  Picture("follower-mail");
  EXPECT_THAT(TextsOfCells("Child/Text"), testing::ElementsAre("Follows you from now on"));
  Tap(Cell(0)->At("Child/View"));
  WaitForAnswer("SocialMailReadReq");
  Pass(1);
  EXPECT_TRUE(IsWritten("There is no mail for you."));
}

TEST_F(Friends, InvitationsAreRewardedOnceADay) {
  Arrive();
  FriendRecommendWidget::Open(true, FriendRecommendWidget::SNS_TAB);
  WaitFor("Friend Recommend Widget/ID");
  Pass(1);
  Picture("invite");
  EXPECT_EQ(TextOf("Reward/Label"), "Take it");
  Touch("Invite/Reward");
  WaitForAnswer("SnsInvitationRewardCollectReq");
  Pass(1);
  Picture("cool-time");
  // The wait lasts a full day and has already begun to run, so it starts with 23:59.
  EXPECT_TRUE(IsWritten("23:59:"));
  Touch("Invite/Reward");
  Pass(0.5);
  // The second touch falls into the waiting time and must not reach the servers.
  EXPECT_EQ(servers->CountOf("SnsInvitationRewardCollectReq"), 1);
  Skip(24 * 3600);
  Pass(1);
  EXPECT_FALSE(Find("Invite/Reward")) << "nobody else has come";
}

}  // namespace
