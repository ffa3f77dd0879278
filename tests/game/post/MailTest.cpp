/*
 * Plays through the mailbox: mail is taken on its row or in a window, gifts are collected
 * together, and mail disappears when its time is up. Most tests arrive in the village with a
 * prepared player, open the mailbox from the menu and compare the listed titles, the money and the
 * goods with what they were before. Rows are addressed by their index, which shifts whenever a
 * mail above them goes, so the order of the steps matters. The last test needs no village and
 * checks only how a text is chosen by language.
 */
#include "engine/platform/log/Log.h"
#include "engine/widgets/Label.h"
#include "game/data/HudNews.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/social/MailBoxData.h"
#include "game/data/social/SocialMailBoxData.h"
#include "game/ui/screens/post/MailSlotData.h"
#include "tests/game/lands/PlayedLands.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

class Mailbox : public PlayedLands {
 protected:
  static constexpr std::int32_t kEgg = 52001;

  void Open() {
    Touch("MenuBar");
    Touch("4-MailBox/BG");
    WaitFor("MailBox Widget/Tab");
    Pass(1);
  }
  static std::vector<std::string> Titles() { return TextsOfCells("Child/Text"); }
  // A row shows either Collect or View. Collect wins if it is active, so the same call takes a
  // simple mail at once and opens one that has to be read.
  void TouchRow(int index) {
    engine::SceneObject* row = Cell(index)->At("Child");
    Tap(row->At("Collect")->IsActive() ? row->At("Collect") : row->At("View"));
  }
};

TEST_F(Mailbox, MailIsTakenOnItsRowOrOpened) {
  ArriveInVillage();
  Open();
  Picture("system");
  EXPECT_THAT(Titles(), ElementsAre("News from the lake", "Your storage was full", "Thank you",
                                    "The ferry has a new timetable", "The lantern feast", "Your storage was full"));
  std::int64_t coins = Me().Money->Coin();
  std::vector<std::string> times = TextsOfCells("Child/Time");
  // The later look at the first row's time proves something only if the two times differ.
  EXPECT_NE(times[0], times[1]);
  TouchRow(0);
  // The second touch comes before the answer to the first. It must not send another request, which
  // the count further down confirms.
  TouchRow(0);
  WaitForAnswer("MailReadReq");
  WaitUntil([] { return Titles()[0] == "Your storage was full"; });
  EXPECT_EQ(TextsOfCells("Child/Time")[0], times[1]) << "at once, not by the next second";
  Pass(0.5);
  EXPECT_EQ(Me().Money->Coin(), coins + 30);

  // The first row is now the mail about the full storage. It is refused without asking the server,
  // so the count of requests stays at 1.
  TouchRow(0);
  Pass(0.3);
  EXPECT_TRUE(IsWritten("There is no room left."));
  EXPECT_EQ(servers->CountOf("MailReadReq"), 1);

  std::int64_t eggs = Me().GetStuffCount(kEgg);
  // The first mail has gone, so row 1 is now "Thank you", which was third at the start.
  TouchRow(1);
  WaitFor("MailBox Multi Widget/Collect");
  Pass(1);
  Picture("several-things");
  finger.Press(PointOf(Find("MailBox Multi Widget/01")));
  Pass(0.5);
  Picture("explained");
  finger.Release();
  Pass(0.5);
  Touch("MailBox Multi Widget/Collect");
  WaitForAnswer("MailReadReq", 2);
  WaitUntil([] { return !Find("MailBox Multi Widget"); });
  Pass(1);
  EXPECT_EQ(Me().Money->Coin(), coins + 30 + 150);
  EXPECT_EQ(Me().GetStuffCount(kEgg), eggs + 3);

  std::string opened;
  // The opened link is noticed only through the log. The listener writes to a local variable, so
  // it must be removed before the test ends.
  int listener = engine::AddLogListener([&](engine::LogLevel, std::string_view text) {
    if (text.find("https://kivra.example/ferry") != text.npos) opened = text;
  });
  TouchRow(1);
  WaitFor("MailBox Message Widget/Collect");
  Pass(1);
  Picture("text-with-link");
  auto* text = Find("Msg1/Label")->GetComponent<engine::Label>();
  // The link is in a line at the label's edge. The tap moves 250 to the left and by half the
  // height less 12, so by 38 for a label 100 high.
  Tap(PointOf(text) - engine::Vector2(250, text->Size().y / 2 - 12));
  Pass(0.3);
  engine::RemoveLogListener(listener);
  EXPECT_NE(opened, "");
  Touch("MailBox Message Widget/Close");
  WaitUntil([] { return !Find("MailBox Message Widget"); });
  Pass(1);

  TouchRow(2);
  WaitFor("MailBox Message Widget/Collect");
  Pass(1);
  Picture("text-with-hearts");
  EXPECT_TRUE(IsWritten("On the last evening of the month"));
  Touch("MailBox Message Widget/Collect");
  WaitForAnswer("MailReadReq", 3);
  Pass(1);
  EXPECT_EQ(Titles().size(), 4u);
}

TEST_F(Mailbox, AllGiftsOfFriendsAreTakenAtOnceAsFarAsThereIsRoom) {
  ArriveInVillage(R"({"Operators": {"Visitors": 0}, "Player": {"AvatarMail": {"MailList": null}}})");
  Open();
  Picture("friends");
  EXPECT_THAT(Titles(), ElementsAre("Follows you from now on", "Thank you for the parcel", "Thank you for the letter",
                                    "Thank you for watering", "Thank you for the gift"));
  StorageStuffData& barn = *Me().Stuff;
  std::int64_t coins = Me().Money->Coin(), eggs = Me().GetStuffCount(kEgg), room = barn.Capacity();
  // Leaves room for exactly one more thing. The parcel holds two eggs and must stay behind, while
  // the gifts of money are taken.
  barn.SetCapacity(barn.TotalCount() + 1);
  Touch("CollectAll/BG");
  Pass(0.3);
  Picture("friends-taken");
  // The notice is expected before the server's answer is awaited.
  EXPECT_TRUE(IsWritten("There is no room left."));
  WaitForAnswer("SocialMailReadAllReq");
  Pass(0.5);
  EXPECT_EQ(Me().Money->Coin(), coins + 20 + 15);
  EXPECT_THAT(Titles(), ElementsAre("Thank you for the parcel"));
  // With the old capacity back, the parcel that stayed behind can be taken on its row.
  barn.SetCapacity(room);
  TouchRow(0);
  WaitForAnswer("SocialMailReadReq");
  Pass(1);
  EXPECT_EQ(Me().GetStuffCount(kEgg), eggs + 2);
  Picture("empty");
  EXPECT_TRUE(IsWritten("There is no mail for you."));
  Touch("MailBox Widget/Close");
  WaitUntil([] { return IsFree(); });
}

TEST_F(Mailbox, WhatHasRunOutGoesByItselfAndTheListStaysWhereItIs) {
  ArriveInVillage();
  Open();
  Drag(engine::Vector2(640, 200), engine::Vector2(640, 420));
  Pass(1);
  Skip(60);
  Pass(1.5);
  Picture("scrolled");
  EXPECT_EQ(Me().MailBox->Items.size(), 6u);
  // Where the sixth and last row must lie once the list has become shorter. The list was scrolled
  // before, so it must neither jump back nor leave a gap at its end.
  constexpr float kLastRow = 145;
  EXPECT_NEAR(PointOf(Cell(5)).y, kLastRow, 10) << "at its new end";
}

TEST_F(Mailbox, ATabCountsWhatItLists) {
  ArriveInVillage(R"({"Operators": {"Visitors": 0}, "Player": {
      "AvatarMail": {"MailList": [{"MailNo": 1, "MailRef": 0, "ExpireAt": "now+00:10:00", "Title": "Old news"}]},
      "AvatarSocialMail": {"SocialMailList": {"0": {"ExpireAt": "now+00:10:00"}, "1": {"ExpireAt": "now+00:30:00"}}}}})");
  // Counted before any time is skipped, so it still includes both gifts that are about to run out.
  std::size_t mails = Me().SocialMailBox->Items.size();
  auto counted = [this](int tab) { return TextOf("Tab/" + std::to_string(tab) + "/Off/NewIcon/Count"); };
  // After 10 minutes the only mail of the first tab and one gift have run out. Another 20 minutes
  // later the second gift follows at its 30 minutes, which makes two fewer than at the start.
  Skip(10 * 60);
  Open();
  EXPECT_EQ(Titles().size(), mails - 1) << "the other tab is empty, and so this one is open";
  Touch("Tab/0");
  Pass(0.5);
  EXPECT_TRUE(IsWritten("There is no mail for you."));
  EXPECT_EQ(counted(1), std::to_string(mails - 1));
  Skip(20 * 60);
  EXPECT_EQ(counted(1), std::to_string(mails - 2)) << "it goes while nobody looks at it";
}

TEST_F(Mailbox, TheMenusMarkGoesOutWithTheLastLetter) {
  ArriveInVillage(R"({"Operators": {"Visitors": 0}, "Player": {"AvatarSocialMail": {"SocialMailList": []},
      "AvatarMail": {"MailList": [{"MailNo": 1, "MailRef": 0, "ExpireAt": "now+00:05:00", "Title": "Old news"}]}}})");
  EXPECT_TRUE(Find("4-MailBox/New"));
  // Reaches the moment at which the only letter runs out. The list of friends' mail is empty, so
  // nothing else can keep the mark lit.
  Skip(5 * 60);
  HudNews::NewIcon = true;
  Pass(0.1);
  EXPECT_FALSE(Find("4-MailBox/New"));
}

TEST_F(Mailbox, ALongTextWithManyThingsIsScrolled) {
  std::string text, goods;
  // The doubled backslash puts the two characters \n into the JSON, whose reader turns them into a
  // line break. A real line break inside a JSON string would be invalid.
  for (int line = 1; line <= 40; line++) text += "Line " + std::to_string(line) + " of what the council has to say.\\n";
  for (int stuff : {50001, 50002, 50003, 52001, 52002, 55001, 20101, 57001}) {
    // The comma goes before each entry but the first, so the list stays valid JSON.
    goods += (goods.empty() ? "" : ", ") + std::string("{\"Count\": 1200, \"ItemRef\": ") + std::to_string(stuff) + "}";
  }
  ArriveInVillage(
      R"({"Operators": {"Visitors": 0}, "Player": {"AvatarMail": {"MailList": {"+": [{"MailNo": 8, "MailRef": 0,
      "ExpireAt": "now+1.00:00:00", "Title": "What the council of Lantern Lake has to say about hens, boats and the lanterns",
      "Message": ")" +
      text + R"(", "Stuff": [)" + goods + "]}]}}}}");
  Open();
  Picture("long-title");
  TouchRow(0);
  engine::SceneObject* label = WaitFor("Msg/Label");
  Pass(1);
  Picture("long-text");
  // The position is kept as a value, because the label itself moves with the drag.
  engine::Vector3 before = label->Position();
  Drag(engine::Vector2(640, 400), engine::Vector2(640, 560));
  Pass(1);
  Picture("long-text-scrolled");
  EXPECT_GT(label->Position().y, before.y);
  engine::SceneObject* first = Find("MailBox Message Widget/00");
  before = first->Position();
  Drag(Find("MailBox Message Widget/03"), engine::Vector2(440, 255));
  Pass(1);
  Picture("goods-scrolled");
  EXPECT_LT(first->Position().x, before.x);
}

TEST(MailTexts, AreReadInThePlayersLanguageOrAnother) {
  // Has simplified but no traditional Chinese. A player with zh_t gets the simplified text, and
  // one with ko, which is missing altogether, gets the English one.
  constexpr std::string_view kBoth =
      R"([{"Language": "en", "Title": "Hello"}, {"Language": "zh_s", "Title": "Ni hao"}])";
  struct {
    std::string_view json, language, title;
  } cases[] = {
      {kBoth, "en", "Hello"},
      {kBoth, "zh_s", "Ni hao"},
      {kBoth, "zh_t", "Ni hao"},
      {kBoth, "ko", "Hello"},
      {"[]", "en", ""},
      {"{}", "en", ""},
      {"[{\"Title\": \"Cut off", "en", ""},
      {"[7]", "en", ""},
      {R"([{"Title": 7}])", "en", ""},
  };
  // Text that is cut off, is no list or has entries of the wrong type must give an empty title and
  // must not throw.
  for (auto& c : cases) EXPECT_EQ(MailMessageItem::Choose(c.json, c.language).Title, c.title) << c.json << c.language;
}

}  // namespace
