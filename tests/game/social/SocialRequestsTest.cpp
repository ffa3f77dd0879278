/*
 * Checks single social requests without playing a whole game: a call is made, an answer is handed
 * in, and the alerts, logs or data that follow are compared. The lands are kept by PackingManager,
 * which is shared by the whole process, so that test also unloads it. The last test builds a chat
 * comment from its template and measures it on the screen.
 */
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/net/requests/ChatRequests.h"
#include "game/net/requests/TokenRequests.h"
#include "game/services/PackingManager.h"
#include "game/ui/screens/chat/CommentSlot.h"
#include "game/ui/screens/shared/TranslatedText.h"
#include "schema/wire/Chat.h"
#include "schema/wire/Nft.h"
#include "schema/wire/Town.h"
#include "tests/support/game/RequestTest.h"

namespace {

using SocialRequests = RequestTest;

TEST_F(SocialRequests, OnlyAYesThatComesTooLateIsWorthAWarning) {
  using Reply = Kivra::OneToOneChatReplyType;
  auto reply = [](Reply type) { return [=] { NetworkHelper::SendOneToOneChatProposeReply(7, type); }; };
  auto propose = [this] {
    NetworkHelper::SendOneToOneChatPropose(7, GOAction<>::New(nullptr)->OnAlways(Note("next")));
  };
  auto proposed = [](const char* fields) { return RecordOf<Kivra::OneToOneChatProposeAck>(fields); };
  auto tooLate = RecordOf<Kivra::OneToOneChatProposeReplyAck>(R"({"Result": "NotProposeState"})");
  // A row holds a name, the call, the request it should send or {} where none is given, the
  // answer, and the notes expected from it. The same NotProposeState is silent after a Deny and
  // gives an alert after an Accept.
  Play({{"no", reply(Reply::Deny), {}, tooLate, {}},
        {"yes", reply(Reply::Accept), {}, tooLate, {"alert Alert_AlreadySoldOut"}},
        {"unwilling", propose, {}, proposed(R"({"Result": "TargetPreferenceNotActive"})"), {"next"}},
        {"away",
         propose,
         {},
         proposed(R"({"Result": "TargetNotConnected"})"),
         {"next", "alert Alert_NotConnectedAvatar"}},
        {"a line",
         [] { NetworkHelper::SendOneToOneChatSend(7, "Hello"); },
         RecordOf<Kivra::OneToOneChatSendReq>(R"({"SendMessage": "Hello"})"),
         RecordOf<Kivra::OneToOneChatSendAck>("{}"),
         {"log ChatOneToOne"}}});
}

TEST_F(SocialRequests, ALandThatIsReadAnewIsKnownOnceAndCanBeUnpacked) {
  tables.Set("L10N.SystemString", R"({"SyncNFTData": "Counting"})");
  // Both answers have the same contract and token, so the second must renew the land's name.
  for (std::string name : {"Old", "New"}) {
    NetworkHelper::SendRefreshLandReq("5");
    Answer(RecordOf<Kivra::RefreshLandAck>(R"({"landInfo": {"ContractAddress": "0xA", "TokenId": "5", "Name": ")" +
                                           name + R"("}})"));
  }
  auto land = PackingManager::Instance().GetDataBySid("0xA", "5");
  ASSERT_TRUE(land);
  EXPECT_EQ(land->name, "New");
  for (const char* token : {"6", "5"}) {
    // On the second round this shows that unpacking token 6 has left land 5 alone.
    EXPECT_EQ(land->PackBoxStatus, Kivra::PackBoxStatus::None);
    NetworkHelper::ItemUnPackReq("0xB", token, "0xC", "0xA");
    Answer(RecordOf<Kivra::ItemUnPackAck>("{}"));
  }
  EXPECT_EQ(land->PackBoxStatus, Kivra::PackBoxStatus::UnPacking);
  PackingManager::Instance().UnloadGame();
}

using FameHallComment = TownWidgetTest;

TEST_F(FameHallComment, FitsItsTextAndKeepsItsPlaceWhenTranslated) {
  auto* bubble = engine::SceneObject::Instantiate(engine::Resources::Load<engine::Template>("UI/Chat/Comment")->Root(),
                                                  widgets.GetAnchor(0, PanelType::Front, WidgetAnchor::Center));
  auto* comment = bubble->GetComponent<CommentSlot>();
  comment->strComment = "What a lovely hall";
  Run();
  engine::Vector3 place = bubble->LocalPosition();
  float width = bubble->At<engine::Sprite>("BG")->Width();
  EXPECT_GT(width, bubble->At<engine::Label>("BG/Comment")->PrintedSize().x + 40);
  // The limits hold for both edges: a bubble 300 wide may have its middle from -121 to 281.
  EXPECT_TRUE(place.x - width / 2 >= -271 && place.x + width / 2 <= 431);
  bubble->GetComponent<TranslatedText>()->OnClickTranslate();
  Run();
  // Compared exactly, since a translation must not move the bubble at all.
  EXPECT_EQ(bubble->LocalPosition(), place);
}

}  // namespace
