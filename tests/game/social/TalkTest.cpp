/*
 * Plays talks between two people, the megaphone and waving, with Tansy as the other side. A talk
 * runs from a proposal over a reply to lines and a close; the player starts it by touch, and
 * Tansy's part comes from the servers or is handed in through Hear as a OneToOneChatChangeNoti.
 * Screens open and close over time, so the tests wait for a widget before they touch it. Counts of
 * requests run on through a whole test.
 */
#include "engine/widgets/InputField.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/data/avatar/AvatarData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/shared/TranslatedText.h"
#include "schema/wire/Chat.h"
#include "schema/wire/Peer.h"
#include "tests/game/social/AmongPeople.h"

#include <fmt/format.h>

namespace {

class Talk : public AmongPeople {
 protected:
  // The talk must be open, since its table is looked up each time. A place past the last line
  // gives null.
  static engine::SceneObject* Bubble(std::size_t place) {
    auto bubbles = Find("OneToOneChat Widget/Table")->Children();
    return place < bubbles.size() ? bubbles[place] : nullptr;
  }
  static std::size_t Count() { return Find("OneToOneChat Widget/Table")->Children().size(); }
  void Say(const std::string& text) {
    Touch("Inner/Input");
    Type(text);
    Touch("Inner/Send");
    Pass(0.5);
  }
  // Delivers a line that Tansy has written on another client.
  void HearLine(const std::string& text) {
    // The text goes into the JSON as it stands, so it must hold no quotation marks or backslashes.
    Hear("OneToOneChatChangeNoti",
         fmt::format(R"({{"OneToOneChatChangeList": [{{"OneToOneChatChangeMessage": {{"NewOneToOneChatMessage":
             {{"SenderId": {}, "SendMessage": "{}"}}}}}}]}})",
                     kTansy, text));
  }
};

TEST_F(Talk, AVisitorIsAskedAnswersAndLeaves) {
  Land(R"({"Operators": {"Visitors": 1}})");
  WaitUntil([] { return AvatarManager::Instance().HasActiveFriends(); });
  Pass(4);
  auto ask = [this] {
    UIManager::Instance().SelectTarget(AvatarManager::Instance().OnlineFriends[0]->Character->object);
    Touch("AvatarChat");
  };
  // The refusal comes after two seconds. By then the friends screen is open, and the refusal must
  // not close it.
  servers->Misbehave("OneToOneChatProposeReq",
                     {.Result = static_cast<int>(Kivra::OneToOneChatResult::TargetPreferenceNotActive), .Delay = 2});
  ask();
  Touch("Friend");
  Pass(3);
  EXPECT_TRUE(IsWritten("They would rather not be asked"));
  EXPECT_TRUE(Find("Friend Widget/Tabs")) << "it was opened since";
  Touch("Friend Widget/Close");
  Pass(1);
  ask();
  WaitFor("OneToOneWait Widget/Timer");
  Pass(0.5);
  Picture("wait");
  // Going back does not end the wait for a reply: the timer is still there afterwards, and the
  // talk opens.
  PressBack();
  Pass(0.5);
  WaitFor("OneToOneWait Widget/Timer");
  WaitFor("OneToOneChat Widget/Input");
  WaitUntil([] { return Count() == 1; });
  EXPECT_TRUE(Find("You/Icon") && !Find("Me/Icon"));
  Say("Good [ff0000]morning, Tansy! Would you like to see the lake before the ferry goes back to the other side?");
  servers->Misbehave("OneToOneChatSendReq",
                     {.Result = static_cast<int>(Kivra::OneToOneChatResult::OverflowMessageLength)});
  Say("A line that the server does not like");
  EXPECT_TRUE(IsWritten("try again"));
  Say("Or the hens?");
  // Her greeting and two lines of the player's make three. The line that the server refused is not
  // among them.
  ASSERT_EQ(Count(), 3u);
  EXPECT_TRUE(Bubble(1)->At("Me/Icon")->IsActive());
  // Only the first of several lines in a row by the same speaker shows the icon, so the third
  // bubble has none.
  EXPECT_FALSE(Bubble(2)->At("Me/Icon")->IsActive());
  WaitUntil([] { return Count() == 5; });
  Picture("talk");
  Touch("You/Translate");
  Pass(0.5);
  int translated = 0;
  // Each true adds 1, so the sum tells how many lines were translated. It must be just the one
  // that was touched.
  for (std::size_t i = 0; i < Count(); i++) translated += Bubble(i)->At<TranslatedText>("You/Text")->IsTranslated();
  EXPECT_EQ(translated, 1);
  Picture("translated");
  Say("How small?");
  WaitUntil([] { return IsWritten("The talk is over"); });
  Pass(0.5);
  Picture("over");
  EXPECT_FALSE(Find("Inner/Input")->GetComponent<engine::InputField>()->IsEnabled());
  Touch("OneToOneChat Widget/Close");
  WaitUntil([] { return !Find("OneToOneChat Widget"); });
}

TEST_F(Talk, WhoAsksIsAnsweredAndEachTalkBeginsEmpty) {
  Land(R"({"Operators": {"Visitors": 1},
           "Player": {"AvatarPreferenceList": {"Type=OneToOneChatPropose": {"Active": true}}}})");
  WaitUntil([] { return Find("OneToOneNoti Widget/Accept"); }, 60);
  Pass(0.5);
  Picture("asked");
  EXPECT_EQ(TextOf("OneToOneNoti Widget/Info"), "Tansy would like to talk to you.");
  Touch("OneToOneNoti Widget/Accept");
  WaitFor("OneToOneChat Widget/Input");
  WaitUntil([] { return Count() == 1; });
  for (int i = 2; i <= 102; i++) HearLine(fmt::format("Line {}", i));
  EXPECT_EQ(Count(), 100u);
  EXPECT_TRUE(IsWritten("Line 102"));
  EXPECT_FALSE(IsWritten("Hello!"));
  Pass(0.5);
  Picture("long");
  PressBack();
  WaitForAnswer("OneToOneChatCloseReq");
  WaitUntil([] { return !Find("OneToOneChat Widget"); });

  // The talk is already over for the servers when the player accepts the proposal.
  auto propose = [this](const char* until) {
    Hear("OneToOneChatChangeNoti", fmt::format(R"({{"OneToOneChatChangeList": [{{"OneToOneChatChangePropose":
             {{"ProposerId": {}, "Nickname": "Tansy", "ProposeExpireAt": "{}"}}}}]}})",
                                               kTansy, until));
  };
  Pass(1);
  propose("2030-01-01T00:00:00");
  Touch("OneToOneNoti Widget/Accept");
  WaitFor("OneToOneChat Widget/Input");
  WaitForAnswer("OneToOneChatProposeReplyReq", 2);
  Pass(0.5);
  // The hundred lines of the talk before must not show up in this one.
  EXPECT_EQ(Count(), 0u);
  EXPECT_TRUE(IsWritten("The talk is over"));
  Touch("OneToOneChat Widget/Close");
  WaitUntil([] { return !Find("OneToOneChat Widget"); });
  Pass(1);
  // This proposal has expired long ago, so the player is not asked at all.
  propose("2020-01-01T00:00:00");
  Pass(1);
  EXPECT_FALSE(Find("OneToOneNoti Widget/Accept"));

  // If the player no longer waits for a reply, a late reply does not close the screen that they have opened since.
  auto openFriends = [this] {
    Touch("Friend");
    WaitFor("Friend Widget/Tabs");
    Pass(1);
  };
  auto answer = [this](const char* reply) {
    Hear("OneToOneChatChangeNoti", fmt::format(R"({{"OneToOneChatChangeList": [{{"OneToOneChatChangeProposeReply":
             {{"ReplierId": {}, "Type": "{}"}}}}]}})",
                                               kTansy, reply));
    Pass(1);
    EXPECT_TRUE(Find("Friend Widget/Tabs")) << reply;
  };
  openFriends();
  answer("Accept");
  // Her acceptance was held back while the friends screen was open. She closes the talk before
  // that screen goes, so no chat may open afterwards.
  Hear("OneToOneChatChangeNoti",
       fmt::format(R"({{"OneToOneChatChangeList": [{{"OneToOneChatChangeClose": {{"AvatarId": {}}}}}]}})", kTansy));
  Touch("Friend Widget/Close");
  Pass(2);
  EXPECT_FALSE(Find("OneToOneChat Widget")) << "that talk is over";
  openFriends();
  answer("Deny");
  // This time nothing ends the talk after she has accepted, so it opens once the friends screen is
  // closed. The Deny before it must not stand in the way.
  answer("Accept");
  Touch("Friend Widget/Close");
  WaitFor("OneToOneChat Widget/Input");
  UIManager::Instance().ChangeToBasicState();
  WaitForAnswer("OneToOneChatCloseReq", 3);  // the servers are told, whatever ends the talk
}

TEST_F(Talk, AShoutIsHeardByAllAndWithAPictureForThreeTickets) {
  Land(R"({"Operators": {"Visitors": 0}, "Player": {"TicketList": {"TicketRef=101": {"Count": 4}}}})");
  auto open = [this] {
    Touch("RSafe/Chat");
    Pass(0.5);
    Touch("Buttons/Megaphone");
    WaitFor("Megaphone Widget/Button_normal");
    Pass(0.6);
  };
  open();
  Touch("Button_normal");
  EXPECT_EQ(servers->CountOf("ChatMegaphoneSendReq"), 0) << "there is nothing to say";
  Touch("Megaphone Widget/Input");
  Type("Lanterns for sale at the lake, three for the price of two!");
  Pass(0.2);
  Picture("megaphone");
  // The text has 58 characters, spaces and marks included, and so just fits into the 60.
  EXPECT_EQ(TextOf("Megaphone Widget/Input/Count"), "58/60");
  Touch("Button_special");
  WaitForAnswer("ChatSpecialMegaphoneSendReq");
  WaitUntil([] { return !Find("Megaphone Widget"); });
  Touch("Chat Widget/Close");
  Pass(1);
  Picture("special-line");
  EXPECT_EQ(TextOf("Line Special Noti Chat Widget/Msg"), "Lanterns for sale at the lake, three for the price of two!");
  Pass(5);
  EXPECT_FALSE(Find("Line Special Noti Chat Widget/Msg"));

  open();
  // Four tickets less the three for the first picture leave one, which is too few for a second.
  // The shop opens instead, and the count of requests stays at 1.
  EXPECT_EQ(TextOf("Megaphone Widget/Item/Count"), "1");
  Touch("Megaphone Widget/Input");
  Type("And one more");
  Touch("Button_special");
  Pass(1);
  Picture("ticket-shop");
  EXPECT_EQ(servers->CountOf("ChatSpecialMegaphoneSendReq"), 1) << "the tickets do not suffice";
}

TEST_F(Talk, AWaveIsMadeToAFriendWhoStandsNear) {
  Land(R"({"Operators": {"Visitors": 1}})");
  WaitUntil([] { return AvatarManager::Instance().HasActiveFriends(); });
  Pass(9);
  auto* player = AvatarManager::Instance().GetPlayerCharacter();
  auto tansy = AvatarManager::Instance().OnlineFriends[0];
  // The second argument is the number of waves sent in the whole test, not in this call.
  auto wave = [&](std::int64_t towards, int times) {
    Touch("RSafe/Chat");
    Pass(0.5);
    Touch("Chat Widget/Emotion");
    WaitFor("Emotion Widget/Rows");
    Pass(0.6);
    EXPECT_FALSE(Find("Chat Widget/Frame"));
    Touch("Emotion Widget/Emotion: 0x0");
    // The wave is seen to begin here and to end further down, so the next one starts from rest and
    // cannot be taken for this one.
    WaitUntil([&] { return player->GetEmotionState() != E_EMOTION_STATE::DEFAULT; });
    Pass(0.4);
    EXPECT_EQ(servers->CountOf("EmotionRoute"), times);
    EXPECT_EQ(servers->Last<Kivra::EmotionRoute>()->ActeeID(), towards);
    WaitUntil([&] { return player->GetEmotionState() == E_EMOTION_STATE::DEFAULT; });
    Pass(1);
    Touch("Emotion Widget/Close");
    Pass(0.5);
  };
  // Tansy is not near yet, so the wave goes to nobody and the receiver is 0.
  wave(0, 1);
  WaitUntil([&] { return engine::Distance(tansy->Character->currentPosition, {-14, -16}) < 1; });  // on the bench
  // She sits still on the bench, so the player can be set down 1.5 away from her. Now the same
  // wave has to name her as its receiver.
  player->SetPosition(tansy->Character->currentPosition + engine::Vector2(0, -1.5f));
  player->ForceUpdatePhysics();
  Pass(1);
  wave(kTansy, 2);
  Picture("wave");
}

}  // namespace
