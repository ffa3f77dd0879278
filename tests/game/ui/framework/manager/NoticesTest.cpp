/*
 * Checks the notices that appear over the game: the operator's word, the short notice that slides
 * in, and the one-line news about megaphones, gifts, stars and prizes. Tests send news through
 * UIManager, let a measured time run and then ask whether a widget is expanded, active or visible,
 * because a widget can exist without being readable. The operator's word and the setting for gift
 * news are global, so the fixtures put them back when a test ends.
 */
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/chat/ChatMessage.h"
#include "game/interaction/UIStateBase.h"
#include "game/ui/screens/draws/LineNotiGachaWidget.h"
#include "game/ui/screens/news/LineNotiPosyWidget.h"
#include "game/ui/screens/news/Notice2Widget.h"
#include "game/ui/screens/news/NoticeWidget.h"
#include "schema/wire/Notice.h"
#include "tests/support/game/Records.h"
#include "tests/support/game/TownWidgetTest.h"

#include <fmt/format.h>

namespace {

constexpr std::string_view kLongText =
    "The lake freezes over tonight. From ten o'clock on the ferries stay in the harbour, and the servers rest for two "
    "hours while we move the lanterns to the other shore. Please bring your animals in, and finish what is in your "
    "ovens: whatever is still baking when we begin will be waiting for you when we are back.";

class NoticesTest : public TownWidgetTest {
 protected:
  ~NoticesTest() override { DataManager::Instance().GameSession->RealTimeNotice = nullptr; }

  // Both texts are pasted into JSON as they are, so a quotation mark or backslash in them would
  // break the record. The doubled braces are fmt's way of writing single ones.
  void Announce(std::string_view title, std::string_view content) {
    DataManager::Instance().GameSession->RealTimeNotice = RecordOf<Kivra::RealTimeNotice>(
        fmt::format(R"({{"Title": {{"en": "{}"}}, "Content": {{"en": "{}"}}}})", title, content));
    ui.ShowNoticeWidget();
  }
  // The widget may outlast its notice in a collapsed state, so finding it is not enough.
  bool IsNoticeShown() const {
    auto* notice = widgets.Get<NoticeWidget>("Notice Widget");
    return notice && notice->IsExpanded();
  }
};

TEST_F(NoticesTest, TheOperatorsWordStaysFifteenSecondsFromTheLastOneOn) {
  Announce("Tonight", "The lake freezes over.");
  Run(10);
  // The second word arrives after 10 seconds. At 20 seconds the first one's fifteen are over, but
  // the notice has to stay with the new text; at 26, sixteen seconds after the second word, it has
  // to be gone.
  Announce("Tonight", "The lake thaws again.");
  Run(10);
  ASSERT_TRUE(IsNoticeShown());
  EXPECT_EQ(widgets.Get<NoticeWidget>("Notice Widget")->info->text, "The lake thaws again.");
  Run(6);
  EXPECT_FALSE(IsNoticeShown());

  Announce("Tomorrow", "There will be pancakes.");
  Run(1);
  EXPECT_TRUE(IsNoticeShown());
}

TEST_F(NoticesTest, AWordInAForeignLanguageIsKeptBack) {
  // The record has no text in English, the language Announce() uses, so there is nothing to show.
  DataManager::Instance().GameSession->RealTimeNotice =
      RecordOf<Kivra::RealTimeNotice>(R"({"Title": {"th": "?"}, "Content": {"th": "?"}})");
  ui.ShowNoticeWidget();
  Run(0.5);
  EXPECT_FALSE(IsNoticeShown());
}

TEST_F(NoticesTest, ALongWordIsReadable) {
  Announce("Winter in Lantern Lake, and what it means for the ferries", kLongText);
  widgets.Show<Notice2Widget>("Notice2 Widget")->SetNoticeString("You will hear of it when your crops are ripe.");
  Run(1);
  // Clears the short notice away again, so that the picture taken below shows the long word alone.
  widgets.Hide("Notice2 Widget");
  Run(1);
  LookAt("Notice");
}

TEST_F(NoticesTest, AShortWordSlidesInAndLeaves) {
  auto* notice = widgets.Show<Notice2Widget>("Notice2 Widget");
  notice->SetNoticeString(
      "You will hear of it when your crops are ripe, when your animals are hungry, and when somebody writes to you.");
  // Shortly after opening, the notice is still more than 50 units above its place; one and a half
  // seconds later it has to rest exactly at 0.
  Run(0.15);
  EXPECT_GT(notice->viewTransform->LocalPosition().y, 50);
  Run(1.5);
  EXPECT_FLOAT_EQ(notice->viewTransform->LocalPosition().y, 0);
  LookAt("Notice2");
  Run(3);
  widgets.Show("Notice2 Widget");  // showing the notice again keeps it open for another five seconds
  // Nearly nine seconds after the first showing but only four after the second, so the notice is
  // still open only if the second one started the time anew. Two more seconds pass the limit of
  // five.
  Run(4);
  EXPECT_TRUE(notice->IsExpanded());
  Run(2);
  EXPECT_FALSE(notice->IsExpanded());
}

// Puts the interface into the Dialog state without a real conversation, as only the state counts
// for the news.
class Talking final : public UIStateBase {
 public:
  Talking() : UIStateBase(UIState::Dialog) {}
};
class LookingAtAPrize final : public UIStateBase {
 public:
  LookingAtAPrize() : UIStateBase(UIState::GUIView) {}
};

class LineNoticesTest : public TownWidgetTest {
 protected:
  // Sets the mark for a big gift: with 99, a gift of 5 is small, while 100 and 150 are big.
  LineNoticesTest() { tables.Set("Constant", R"({"PosySpecialCount": "99"})"); }
  ~LineNoticesTest() override { GameConfig::CurrentSetting::ShowPosyLineNoti = true; }

  // Takes the middle of the widget's name: "Noti Chat" asks for "Line Noti Chat Widget".
  bool IsShown(std::string_view kind) const { return widgets.IsActive(fmt::format("Line {} Widget", kind)); }
  // Returns the notices that can be read now.
  std::vector<std::string> Seen() {
    Run(0.1);
    std::vector<std::string> seen;
    for (const char* line : {"Line Noti Chat Widget", "Line Noti Posy Widget", "Line Noti Drop Star Widget",
                             "Gacha/LineNotiGachaWidget"}) {
      // A line that is held back stays active with its panel at alpha 0, so both have to be
      // checked. The result follows the order of the list above, not that of arrival.
      bool isSeen = widgets.IsActive(line) && widgets.Find(line)->At<engine::Panel>("Child")->alpha > 0;
      if (isSeen) seen.push_back(line);
    }
    return seen;
  }
};

TEST_F(LineNoticesTest, ASpecialMegaphoneIsNotDrownedOut) {
  ui.LineNotiPick("Ada", 1);
  ui.LineNotiMegaPhone(1, "Ada", "Hello", ChatType::MEGAPHONE);
  EXPECT_TRUE(IsShown("Noti Chat"));
  ui.LineNotiMegaPhone(2, "Ben", "HELLO", ChatType::SPECIALMEGAPHONE);
  EXPECT_TRUE(IsShown("Special Noti Chat"));
  Run(0.1);
  // Takes the ordinary megaphone's line away, so that the check below can tell whether a new one
  // was opened while the special one is still up.
  widgets.Destroy("Line Noti Chat Widget");
  ui.LineNotiMegaPhone(1, "Ada", "Hello?", ChatType::MEGAPHONE);
  ui.LineNotiPick("Ada", 1);
  ui.LineNotiPosy("Ada", "Ben", 7001, 5);
  EXPECT_FALSE(IsShown("Noti Chat"));
  EXPECT_FALSE(IsShown("Noti Posy"));
  ui.LineNotiPosy("Ada", "Ben", 7001, 100);  // a big gift is announced
  EXPECT_TRUE(IsShown("Noti Posy"));
}

TEST_F(LineNoticesTest, OneIsReadAtATimeAndNoneOverAPrize) {
  using Lines = std::vector<std::string>;
  auto star = RecordOf<Kivra::DropStarInfo>(R"({"LanKey": "Okay"})");
  ui.LineNotiDropStar(star);
  EXPECT_EQ(Seen(), Lines{"Line Noti Drop Star Widget"});
  ui.LineNotiPosy("Ada", "Ben", 7001, 150);
  // Now star, gift and prize all have something to tell, but only the gift's line may be readable.
  widgets.Show<LineNotiGachaWidget>()->SetGachaInfo("Okay", "Tansy", 1);
  EXPECT_EQ(Seen(), Lines{"Line Noti Posy Widget"});

  ui.ChangeState(std::make_shared<LookingAtAPrize>());
  ui.LineNotiDropStar(star);
  EXPECT_EQ(Seen(), Lines{});
  // Long enough for the star and the gift to run out unseen. The gacha line has to wait instead,
  // so it alone is read once the prize is no longer looked at, and it closes within the next six
  // seconds.
  Run(20);
  EXPECT_EQ(Seen(), Lines{});
  ui.ChangeToBasicState();
  EXPECT_EQ(Seen(), Lines{"Gacha/LineNotiGachaWidget"}) << "which is told nowhere else";
  Run(6);
  EXPECT_EQ(Seen(), Lines{});
}

TEST_F(LineNoticesTest, ASmallGiftDoesNotCoverABigOne) {
  // A gift of 5 after one of 150 leaves 150 standing. One of 100 replaces it although it is
  // smaller, because it is above the mark of 99 and so counts as big itself.
  for (auto [given, shown] : {std::pair(5, 5), {150, 150}, {5, 150}, {100, 100}}) {
    ui.LineNotiPosy("Ada", "Ben", 7001, given);
    Run();
    EXPECT_EQ(widgets.Get<LineNotiPosyWidget>("Line Noti Posy Widget")->count, shown) << given;
  }
}

TEST_F(LineNoticesTest, NewsReachANoticeThatIsJustOpeningOrHasClosed) {
  auto count = [&] { return widgets.Get<LineNotiPosyWidget>("Line Noti Posy Widget")->count; };
  // No time runs between the three calls, so the last two reach a widget that is still opening.
  // The 150 has to replace the 5 and then withstand the 7.
  for (int given : {5, 150, 7}) ui.LineNotiPosy("Ada", "Ben", 7001, given);
  EXPECT_EQ(count(), 150);
  Run(1);
  // Once the line is closed, its old count must no longer keep out a small gift.
  widgets.Hide("Line Noti Posy Widget");
  Run(1);
  ui.LineNotiPosy("Ada", "Ben", 7001, 5);  // the notice of the big gift has been closed
  EXPECT_EQ(count(), 5);
  Run(1);
  EXPECT_TRUE(widgets.Get<LineNotiPosyWidget>("Line Noti Posy Widget")->IsExpanded());
}

TEST_F(LineNoticesTest, NewsWaitForNobody) {
  ui.ChangeState(std::make_shared<Talking>());
  // A pick is dropped during a conversation, whereas a star opens its line even then.
  ui.LineNotiPick("Ada", 1);
  EXPECT_FALSE(IsShown("Noti Specialty"));
  ui.LineNotiDropStar(RecordOf<Kivra::DropStarInfo>(R"({"LanKey": "Okay"})"));
  EXPECT_TRUE(IsShown("Noti Drop Star"));
  ui.ChangeToBasicState();
  // With the setting off, even a gift far above the mark is not announced. The fixture's
  // destructor switches it on again.
  GameConfig::CurrentSetting::ShowPosyLineNoti = false;
  ui.LineNotiPosy("Ada", "Ben", 7001, 500);
  EXPECT_FALSE(IsShown("Noti Posy"));
}

}  // namespace
