/*
 * Plays through the ways in which news reaches the player: windows that come up by themselves, a
 * list behind a button, a notice that slides in, and pages that turn. The tests move the game's
 * time with Pass and Skip, touch widgets by their paths and read back texts, preferences and
 * flags. Windows come up one after another, so each has to be closed before the next can be
 * checked.
 */
#include "engine/platform/device/Input.h"
#include "engine/platform/device/Window.h"
#include "engine/platform/files/Preferences.h"
#include "engine/platform/log/Log.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Toggle.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/paging/UIDragPage.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/missions/StarMissionTipWidget.h"
#include "game/ui/screens/news/AnnounceWidget.h"
#include "tests/support/game/PlayedTown.h"

#include <gmock/gmock.h>

namespace {

class News : public PlayedTown {
 protected:
  static constexpr const char *kDetail = "AnnouncementDetailWidget", *kList = "AnnouncementWidget";

  News() { situation = "News"; }

  // Reads the title of the detail window. It waits for the window first and then lets a second
  // pass, so it can be called right after the touch that opens it.
  std::string Headline() {
    WaitFor(kDetail);
    Pass(1);
    return TextOf("Table/Title");
  }
  void Close(const std::string& screen) {
    Touch(screen + "/Close");
    Pass(0.6);
  }
  void TouchFirstRow() { Tap(Find(kList)->At("Child/List/View/Rows")->Children().front()->At("Title")); }
  // The game looks for news only once, and all tests run in one program. So this makes a new UIManager, which looks
  // again.
  void LookForNews() {
    // The managers stay in fresh_ until the test ends, since the windows they opened are still in
    // use after this method returns.
    fresh_.push_back(std::make_unique<UIManager>());
    fresh_.back()->ShowEventPopUp();
    Pass(1);
  }
  void StartAgain() {
    SignInAgain();
    LookForNews();
  }
  // Means something only after time has passed, as it does at the end of LookForNews; asked too
  // early, it is true because nothing has opened yet.
  static bool IsQuiet() { return !Find(kDetail) && !Find(kList); }

 private:
  std::vector<std::unique_ptr<UIManager>> fresh_;
};

TEST_F(News, ComeUpOnceAndTheListOnceADay) {
  Enter();
  if (!Find(kDetail)) LookForNews();
  EXPECT_EQ(Headline(), "The lake is cleaned tomorrow");
  Picture("news-maintenance");
  std::string opened;
  // The opened address is caught from the log. The listener writes to a local variable, so it is
  // removed as soon as the tap has been handled.
  int listener = engine::AddLogListener([&](engine::LogLevel, std::string_view text) {
    if (text.find("https://") != text.npos) opened = text;
  });
  // The tap has to land on the link inside the text, hence the offset from the point of the whole
  // content.
  Tap(PointOf(Find("Table/Content")) + engine::Vector2(-200, -48));
  Pass(0.3);
  engine::RemoveLogListener(listener);
  EXPECT_NE(opened, "");
  Close(kDetail);
  EXPECT_EQ(Headline(), "Lantern evening");
  Close(kDetail);
  WaitFor(kList);
  Pass(1);
  Picture("news-list");
  EXPECT_EQ(Find(kList)->At<UIReuseGrid>("Child/List/View/Rows")->Items().size(), 3u) << "one is for tomorrow";
  TouchFirstRow();
  EXPECT_EQ(Headline(), "Lantern evening");
  Close(kDetail);
  Close(kList);

  // A second start on the same day shows neither the details nor the list.
  StartAgain();
  EXPECT_TRUE(IsQuiet());
  Skip(24 * 60 * 60);
  SignInAgain();
  WaitFor("Login Event Widget/EventView");  // the calendar comes first
  Pass(1);
  // The calendar has to be closed before the news is looked for.
  PressBack();
  LookForNews();
  WaitFor(kList);
  Pass(1);
  Touch("NotToday");
  Pass(0.2);
  Touch("Explain");
  Pass(0.2);
  Picture("news-not-today");
  Close(kList);
  // Opening the list by its button still works after the choice not to see it today, and the
  // toggle shows that choice.
  Touch("NoticeButton");
  WaitFor(kList);
  Pass(1);
  EXPECT_TRUE(Find("NotToday")->GetComponent<engine::Toggle>()->Value()) << "it holds";
  Close(kList);
  // With this key gone, the quiet checked below has to come from something else.
  engine::Preferences::Instance().Remove("isPopupDisabledList");
  StartAgain();
  EXPECT_TRUE(IsQuiet());
}

TEST_F(News, WhoIsAwayGetsNoMoreOfThem) {
  Enter();
  if (!Find(kDetail)) LookForNews();
  WaitFor(kDetail);
  Pass(1);
  // This is 301 seconds, one more than five minutes.
  Skip(5 * 60 + 1);
  Pass(1);
  EXPECT_EQ(engine::Preferences::Instance().GetInt("IsPopupDisabled"), 1);
}

TEST_F(News, ArriveWhileThePlayerIsThere) {
  Enter(R"({"Events": {"AvatarAnnInfoList": [
      {"AnnId": 4, "StartTime": "now+1.00:00:00", "EndTime": "now+3.00:00:00", "AnnDetailList": [{"Language": "en"}]}]}})");
  WaitForAnswer("TownLoadFinishedReq");
  Pass(1);
  EXPECT_FALSE(Me().IsNewAnnouncement()) << "nobody can read yet what is for tomorrow";
  // The announcement in the patch starts in a day and must not raise the flag. The one that does
  // arrives while the player stays signed in.
  Skip(31);
  WaitUntil([] { return Me().IsNewAnnouncement(); });
  Pass(1);
  Touch("NoticeButton");
  WaitFor(kList);
  Pass(1);
  TouchFirstRow();
  EXPECT_EQ(Headline(), "The ferry is back");
  // Opening the announcement clears the flag again.
  EXPECT_FALSE(Me().IsNewAnnouncement());
}

TEST_F(News, ANoticeSlidesInForAMoment) {
  Enter(R"({"Events": {"AvatarAnnInfoList": []}})");
  WaitForAnswer("TownLoadFinishedReq");
  EXPECT_FALSE(Find("Notice Widget"));
  Skip(2 * 60);
  WaitFor("Notice Widget");
  Pass(1);
  Picture("news-notice");
  EXPECT_TRUE(IsWritten("The first ones are lit"));
  Touch("NoticeButton");  // the notice does not cover this button
  WaitFor(kList);
  Pass(1);
  Close(kList);
  Pass(15);
  EXPECT_FALSE(Find("Notice Widget"));
  // The notice does not return on the next day either.
  Skip(24 * 60 * 60);
  SignInAgain();
  Pass(3);
  EXPECT_FALSE(Find("Notice Widget"));
}

TEST_F(News, PagesTurnWhenTheyAreDraggedFarEnough) {
  situation = "Village";
  Enter(R"({"Operators": {"Visitors": 0}})");
  WidgetManager::Instance().Show<AnnounceWidget>();
  WaitFor("Announce Widget");
  Pass(1);
  Picture("announce");
  auto* pages = Find("Announce Widget/Pages")->GetComponent<UIDragPage>();
  engine::Vector2 middle = PointOf(Find("Announce Widget/Pages/1/Touch"));
  // Drags sideways from the middle of the first page, waits until the page has settled and returns
  // the page number, which counts from 1.
  auto drag = [&](float x) {
    Drag(middle, middle + engine::Vector2(x, 0));
    Pass(1.5);
    return pages->PageIndex();
  };
  // The pointer is put over the pages first, so that the wheel is turned where it could move them.
  engine::Input::SetTouchPosition(middle);
  Pass(0.1);
  engine::Input::Scroll(1);
  Pass(1.5);
  EXPECT_EQ(pages->object->LocalPosition().x, 0) << "the wheel moves no page";
  // A drag of 30 is too short and the page slides back to 0. A drag of 100 to the right finds no
  // page before the first. The same distance to the left turns to page 2, which lies at -700, one
  // page width further.
  EXPECT_EQ(drag(-30), 1);
  EXPECT_EQ(pages->object->LocalPosition().x, 0);
  EXPECT_EQ(drag(100), 1);
  EXPECT_EQ(pages->object->LocalPosition().x, 0);
  EXPECT_EQ(drag(-100), 2);
  EXPECT_EQ(pages->object->LocalPosition().x, -700);
  Touch("Announce Widget/Later");
  Pass(1.5);
  EXPECT_EQ(drag(-100), 3);

  std::vector<int> turned;
  pages->onPageChanged.Add([&](const std::any& page) { turned.push_back(std::any_cast<int>(page)); });
  pages->autoSwitch = true;
  Pass(18);
  // From page 3 the pages go back to 1 and then forward again to 3, without a jump from the last
  // to the first. That makes four turns in 18 seconds.
  EXPECT_THAT(turned, testing::ElementsAre(2, 1, 2, 3));
  Picture("announce-page");
}

TEST_F(News, AStarsMarketIsTold) {
  situation = "Village";
  Enter(R"({"Operators": {"Visitors": 0}})");
  UIManager::Instance().ChangeToGUIView(StarMissionTipWidget::kID, GUIViewOption::Default);
  WaitFor("StarMissionTipWidget");
  Pass(1);
  Picture("star-tip");
  EXPECT_TRUE(IsWritten("https://market.kivra.example/orv"));
  Touch("StarMissionTipWidget/Close");
  WaitUntil([] { return !Find("StarMissionTipWidget"); });
}

}  // namespace
