/*
 * Plays the chat from both sides: the player writes through the screen, while Marlow's requests
 * and server notifications bring in the lines of others. Sent lines end up in rows that the tests
 * read back by index, with row 0 the newest. The tests cover the channel and town tabs, lines held
 * back while the player reads, bans, translation, the visitor list and the small bar on the HUD.
 * Chats outlast a single test, so each test calls Land first, which clears the global and system
 * chats before entering the town.
 */
#include "engine/platform/device/Input.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "game/characters/AvatarManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/chat/TownChatData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/chat/ChatSlot.h"
#include "game/ui/screens/chat/ChatWidget.h"
#include "game/ui/screens/chat/HudChatWidget.h"
#include "game/ui/screens/chat/VisitorSlot.h"
#include "game/ui/screens/people/FriendRecommendWidget.h"
#include "schema/wire/Chat.h"
#include "tests/game/social/AmongPeople.h"
#include "tests/support/game/Openings.h"

#include <fmt/format.h>

namespace {

class Chat : public AmongPeople {
 protected:
  // The result is dereferenced at once, so the chat widget must exist when this is called.
  static ChatWidget& Screen() { return *WidgetManager::Instance().Get<ChatWidget>("Chat Widget"); }

  void Open() {
    Touch("RSafe/Chat");
    Pass(0.5);
  }

  // Sends through the same field and button as a player, so locks, bans and the removal of markup
  // all take effect.
  void Say(const std::string& text) {
    Touch("ChatInput/Input");
    Type(text);
    Touch("ChatInput/Send");
    Pass(0.2);
  }

  // The text is put into the JSON unescaped, so it must not hold quotation marks or backslashes.
  // Without a town argument the line goes to the player's own town.
  void MarlowSays(const std::string& text) { Marlow("ChatGroupSendReq", fmt::format(R"({{"Message": "{}"}})", text)); }

  // A row of the list that is shown.
  static engine::SceneObject* Row(int index) { return Find("Chat Widget/View/" + std::to_string(index)); }
  // A missing row gives a text instead of a failure, so several rows can be joined and compared at
  // once, as in "To allno row".
  static std::string Line(int index) {
    return Row(index) ? Row(index)->At<engine::Label>("Child/Text")->text.Value() : "no row";
  }
};

TEST_F(Chat, TheWorldHearsALineAndTheWriterWaits) {
  Land();
  Open();
  EXPECT_EQ(TextOf("Frame/Channel"), "Lake");
  // Taking out [ff0000] and the inner [00ff00] joins the rest into a new [00ff00]. That has to go
  // too, which leaves nothing to send.
  Say("[ff0000][00[00ff00]ff00]");
  EXPECT_EQ(servers->CountOf("ChatChannelSendReq"), 0);
  // The colour tag is removed while [b] stays. The label has markup switched off, so [b] is shown
  // as plain letters.
  Say("[ff0000]Good morning, [b]lake");
  EXPECT_EQ(Line(0), "Good morning, [b]lake");
  EXPECT_FALSE(Row(0)->At<engine::Label>("Child/Text")->hasMarkup);
  EXPECT_EQ(Row(0)->At<engine::Label>("Child/Text")->color, ChatSlot::MineColor);
  EXPECT_TRUE(Find("ChatInput/Lock"));

  Marlow("ChatChannelSendReq", R"({"Message": "Morning! Has anybody seen my boat? It is green, and it leaks"})");
  // Both megaphone lines come in one notification, and the later one in the list ends up in the
  // newest row.
  Hear("ChatChangeNoti", R"({"Status": "On", "ChatChangeList": [
      {"ChatChangeMegaphoneMessage": {"SenderId": 5, "LevelPoint": 20, "Nickname": "Pike", "Message": "Fish for sale"}},
      {"ChatChangeSpecialMegaphoneMessage": {"SenderId": 6, "LevelPoint": 31, "Nickname": "Sorrel", "Message": "Lanterns!",
                                             "HairRef": 100009, "FaceRef": 5, "BodyRef": 110004}}]})");
  EXPECT_EQ(Line(0), "Lanterns!");
  Picture("chat-world");

  // When the player may write to all players again, the text that they are writing to the town stays.
  Touch("Tabs/1/BG");
  Touch("ChatInput/Input");
  Type("half a line");
  // These three seconds let the lock on the world's tab run out while the town's tab is in use.
  Pass(3);
  EXPECT_EQ(Screen().chatInput->text, "half a line");
  PressBack();
  Pass(0.5);
  EXPECT_TRUE(Screen().IsExpanded()) << "the key only leaves the line";
  Touch("Tabs/0/BG");
  EXPECT_FALSE(Find("ChatInput/Lock"));

  // After a refused switch to another channel the player can choose again.
  servers->Misbehave("ChatChannelSwitchReq", {.Result = 11});
  // The number serves both as the count of answers to wait for and as the channel expected
  // afterwards. The first answer is the refusal, so the channel is still 1; the second switch
  // succeeds and gives 2.
  for (int channel : {1, 2}) {
    Touch("Buttons/Channel");
    Pass(0.1);
    Picture("chat-channels");
    Touch("Slots/01/BG");
    WaitForAnswer("ChatChannelSwitchReq", channel);
    EXPECT_EQ(Data().chatChannel, channel);
  }
  // The player is now on channel 2 and Marlow has not switched, so this line must not reach the
  // list.
  Marlow("ChatChannelSendReq", R"({"Message": "Still here?"})");
  EXPECT_EQ(Line(0), "Lanterns!");

  // The nickname looks like a placeholder itself. It must appear as written and not be filled in a
  // second time.
  Hear("DropStarNoti", R"({"DropStarInfo": {"LanKey": "DropStar_Noti_Chat", "NickName": "{$1}", "ItemCount": 3}})");
  Touch("Tabs/3/BG");
  Pass(0.1);
  EXPECT_EQ(Line(0), "[ff0000]{$1} has harvested 3 stars!");
  EXPECT_FALSE(Find("ChatInput/Input"));
  Picture("chat-news");
  // A locked tab does not open, so the system tab stays current.
  Touch("Tabs/2/Lock");
  EXPECT_EQ(Screen().currentTab, ChatWidget::_systemChatTab);
  PressBack();
  Pass(0.5);
  EXPECT_FALSE(Screen().IsExpanded());
}

TEST_F(Chat, ALineGrowsOldUnderThePlayersEyes) {
  Land();
  Open();
  Marlow("ChatChannelSendReq", R"({"Message": "Good morning"})");
  // Looks the row up anew at each call, so it reads what is on the screen at that moment.
  auto age = [] { return Row(0)->At<engine::Label>("Child/Time")->text.Value(); };
  EXPECT_EQ(age(), "just now");
  // 30 * 60 seconds pass without a new line, so the label has to renew itself.
  Skip(30 * 60);
  EXPECT_EQ(age(), "30 minutes ago");

  FriendRecommendWidget::Open(true, FriendRecommendWidget::RECOMMEND_TAB);
  WaitFor("FriendView/ConnectAt");
  // The text for the last connection must also change while its list stays open.
  std::string before = TextOf("FriendView/ConnectAt");
  Skip(3 * 3600);
  EXPECT_NE(TextOf("FriendView/ConnectAt"), before);
}

TEST_F(Chat, TheTownsLinesWaitWhileThePlayerReadsBack) {
  Land(R"({"Town": {"ChatGroupState": "Off"}})");
  Open();
  Touch("Tabs/1/BG");
  Say("Anybody?");
  EXPECT_EQ(Line(0), "no row") << "the town's chat is closed";
  Touch("DoChat");
  WaitFor("DoNotChat");
  for (int i = 1; i <= 13; i++) MarlowSays(fmt::format("Line {}", i));
  // The finger stays down while the next line arrives, so the list is being moved at that moment.
  // After the release the line must still show up.
  finger.Press(PointOf(Row(1)));
  finger.Move(PointOf(Row(3)));
  MarlowSays("Line 14");
  finger.Release();
  Pass(1);
  EXPECT_EQ(Line(0), "Line 14") << "it came while a finger moved the list";
  Picture("chat-town");

  // Scrolls towards older lines, which locks the town's chat: from then on new lines wait outside
  // the buffer.
  auto readBack = [&] {
    Drag(Row(4), Row(1));
    Pass(1.5);
    ASSERT_TRUE(Data().TownChat->IsLocked());
  };
  readBack();
  MarlowSays("First");
  MarlowSays("Second");
  // "First" and "Second" are still waiting, so the count stays at 14 and only the bar shows the
  // latest of them.
  EXPECT_EQ(Data().TownChat->Buffer.GetCount(), 14);
  EXPECT_EQ(TextOf("NewLine/Label"), "Second");
  Picture("chat-reading-back");
  Touch("NewLine/Bar");
  Pass(0.2);
  EXPECT_EQ(Line(0) + Line(1) + Line(2), "SecondFirstLine 14");
  EXPECT_FALSE(Find("NewLine") || Data().TownChat->IsLocked());

  // Lines that wait while the player reads older ones are added to the town's chat when the player changes the tab or
  // closes the chat. The next tab shows its new lines at once.
  readBack();
  MarlowSays("Third");
  Touch("Tabs/0/BG");
  Marlow("ChatChannelSendReq", R"({"Message": "To all"})");
  EXPECT_EQ(Line(0) + Line(1), "To allno row");
  MarlowSays("Fourth");
  EXPECT_TRUE(Find("Tabs/1/Off/New"));
  Touch("Tabs/1/BG");
  Pass(0.1);
  readBack();
  MarlowSays("Fifth");
  Touch("Chat Widget/Close");
  MarlowSays("Sixth");
  Pass(0.5);
  Open();
  // "Third" waited until the tab changed and "Fifth" until the chat closed, while "Fourth" and
  // "Sixth" came when the town's list was not shown. All four must be there once and in order.
  EXPECT_EQ(Line(0) + Line(1) + Line(2) + Line(3), "SixthFifthFourthThird");

  EXPECT_EQ(GrowthOverOpenings([&] {
              Touch("Chat Widget/Close");
              Pass(0.5);
              Open();
            }),
            "");
}

TEST_F(Chat, NothingMovesUnderTheMouseAndTheKeyboardGoesOnWriting) {
  Land();
  Open();
  Touch("Tabs/1/BG");
  for (const char* line : {"One", "Two"}) MarlowSays(line);
  // The pointer only rests on a row and nothing is pressed, yet this is enough to hold the list
  // still.
  engine::Input::SetTouchPosition(PointOf(Row(1)));
  Pass(0.1);
  MarlowSays("Three");
  EXPECT_EQ(Line(0), "Two");
  // Away from the rows the list is free again, and "Three" moves in.
  engine::Input::SetTouchPosition({640, 360});
  Pass(0.2);
  EXPECT_EQ(Line(0), "Three");

  Touch("ChatInput/Input");
  Type("Four");
  // Press and release are kept apart by a pause, so that the key is seen as held in between.
  engine::Input::Press(engine::Input::Key::Return);
  Pass(0.1);
  engine::Input::Release(engine::Input::Key::Return);
  Pass(0.2);
  EXPECT_EQ(Line(0), "Four");
  EXPECT_TRUE(Screen().chatInput->isSelected);
}

TEST_F(Chat, ABanHoldsForItsOwnChatUntilItEnds) {
  // The ban covers the town's chat for ten minutes, which is what the skip of 600 seconds later
  // uses up.
  Land(R"({"Player": {"BlackListItems": [{"BlackType": "BannedTown", "EndTime": "now+00:10:00"}]}})");
  Open();
  Say("Hello, world");
  Touch("Tabs/1/BG");
  Say("Hello, town");
  EXPECT_TRUE(IsWritten("You may not write here"));
  Skip(600);
  Say("Sorry");
  // The one request is "Hello, world", which the town's ban did not stop. "Hello, town" left no
  // row, and "Sorry" went to the town.
  EXPECT_EQ(servers->CountOf("ChatChannelSendReq"), 1);
  EXPECT_EQ(Line(0) + Line(1), "Sorryno row");
}

TEST_F(Chat, ARowIsTranslatedAndLeadsToItsWritersTown) {
  Land();
  // Marlow writes before the chat is opened, which makes it open on the town's tab.
  MarlowSays("Come over");
  Open();
  ASSERT_EQ(Screen().currentTab, ChatWidget::townChatTab) << "the HUD's mark leads there";
  Say("Perhaps");
  // The player's own row is the newest and offers no tooltip; Marlow's row below it does.
  Tap(Row(0));
  EXPECT_FALSE(Find("Tooltip Chat"));
  Tap(Row(1));
  Pass(0.5);
  Picture("chat-tooltip");
  // Together with the half second above, 2.1 seconds have passed, and the tooltip has closed by
  // itself.
  Pass(1.6);
  EXPECT_FALSE(Find("Tooltip Chat"));

  auto line = Data().TownChat->Buffer.Peek(1);
  line->isTranslate = true;  // the translation has been requested, but not answered
  // Each touch switches the translation on or off. In the first round it is on but has no text, so
  // the original stays. The second switches it off, and the third switches it on with "Komm"
  // available.
  for (const char* shown : {"Come over", "Come over", "Komm"}) {
    Tap(Row(1));
    Pass(0.4);
    Touch("Tooltip Chat/Translate");
    Pass(0.2);
    EXPECT_EQ(Line(1), shown);
    line->translateMsg = "Komm";
  }

  Tap(Row(1));
  Pass(0.4);
  Touch("Tooltip Chat/Visit");
  // The first arrival was the player's own town, so the journey ends with the second.
  Arrive(2);
  EXPECT_EQ(Town().ID, Sandbox::kNeighbour);
  Open();
  EXPECT_FALSE(Find("DoChat") || Find("DoNotChat"));
  EXPECT_EQ(Line(0), "no row");
  Say("Anybody at home?");
  EXPECT_EQ(Line(0), "Anybody at home?");
}

TEST_F(Chat, TheVisitorsAreListed) {
  Land(R"({"Operators": {"Visitors": 2}})");
  Open();
  Touch("Tabs/1/BG");
  WaitFor("Buttons/Visitor/New");
  Pass(1);
  Touch("Buttons/Visitor");
  Pass(0.2);
  Picture("chat-visitors");
  // Finds a visitor's cell by avatar, so the tests do not depend on the order of the list. Cells
  // without data are skipped, and null means that the visitor is not listed.
  auto cellOf = [](std::int64_t id) -> engine::SceneObject* {
    for (auto* cell : Screen().object->GetComponentsInChildren<VisitorSlot>()) {
      if (cell->cellData && cell->cellData->Data->ID == id) return cell->object;
    }
    return nullptr;
  };
  // The player is listed too, next to the two visitors.
  ASSERT_TRUE(cellOf(Data().MyAvatarID) && cellOf(kTansy) && cellOf(kTansy + 1));
  Tap(cellOf(kTansy)->At("View/Icon"));
  EXPECT_FALSE(cellOf(kTansy)->At("View/New")->IsActive());
  EXPECT_FALSE(Find("Offer"));
  UIManager::Instance().DeselectObject();

  // The player can offer a trade to a visitor who is out of sight.
  Hear("PositionSpawnRoute", fmt::format(R"({{"ActorId": {}, "SyncId": 9, "TownRef": 2, "CurPos": {{}},
      "PeerInfo": {{"Nickname": "Tansy 2", "Gender": "Female", "LevelPoint": 12, "Outfit": {{}}}}}})",
                                         kTansy + 1));
  Tap(cellOf(kTansy + 1)->At("View/Icon"));
  Picture("chat-trade");
  Touch("Offer/Trade");
  WaitFor("Trade Widget");
  Pass(1);
  Touch("Trade Widget/Close");
  Pass(1);
  Open();
  Touch("Buttons/Visitor");
  Pass(0.2);
  // The list is open when the visitor leaves, and the cell must vanish without reopening it.
  Hear("TownRoomLeaveNoti", fmt::format(R"({{"AvatarId": {}}})", kTansy));
  EXPECT_FALSE(cellOf(kTansy));
  Touch("VisitorView/Return");
  EXPECT_TRUE(Find("ChatInput/Input"));
}

TEST_F(Chat, TheBarShowsSixLines) {
  Land();
  engine::Ref<HudChatWidget> bar = WidgetManager::Instance().Show<HudChatWidget>("HudChatWidget");
  Pass(0.3);
  for (int i = 1; i <= 8; i++) MarlowSays(fmt::format("Line {}", i));
  EXPECT_TRUE(bar->HasUnread.Value());
  Picture("chat-bar-up");
  Touch("knob");
  Pass(0.4);
  EXPECT_FALSE(bar->HasUnread.Value());
  EXPECT_EQ(TextOf("layout/6"), "Marlow : Line 8");
  engine::Vector2 middle = PointOf(Find("text_area"));
  Drag(middle + engine::Vector2(0, 70), middle - engine::Vector2(0, 70));
  EXPECT_EQ(TextOf("layout/1"), "Marlow : Line 1");
  EXPECT_EQ(bar->StartLine.Value(), 2);

  Touch("write");
  Type("Hello");
  Picture("chat-bar");
  Find("layout/input")->GetComponent<engine::InputField>()->Submit();
  WaitForAnswer("ChatGroupSendReq");
  // The bar was scrolled back, yet the player's own line appears in the last place, so sending
  // returns it to the newest lines.
  EXPECT_EQ(TextOf("layout/6"), "Wren : Hello");
  bar->Hide();
  Pass(0.5);
  EXPECT_FALSE(bar);
}

}  // namespace
