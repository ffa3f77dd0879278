/*
 * Plays the ladder game from the host's side and from a guest's, with touches on the widget and
 * answers from sandbox servers that can be told to delay or refuse. A host buys a slot, opens the
 * game, joins it, closes it, watches the walk and collects; a guest must first travel to the
 * neighbour, where the host's choice of players decides who gets in. The tests compare the slots,
 * the tokens and the number of requests sent, so a touch that should be stopped in the game itself
 * shows up as a request too many. ArriveAtTower has to come before the other helpers.
 */
#include "engine/widgets/Sprite.h"
#include "game/core/SceneTransitions.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/chat/GlobalChatData.h"
#include "game/data/events/LadderGameData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/TownData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/ladder/LadderWidget.h"
#include "schema/wire/LadderGame.h"
#include "tests/game/rooms/PlayedRooms.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace {

class LadderGame : public PlayedRooms {
 protected:
  static constexpr int kToken = 111;

  static LadderGameData& Game() { return *Town().LadderGame; }
  static engine::SceneObject* View() { return Find("LadderWidget")->At("DRT"); }
  static int Tokens() { return Me().Ticket->GetCount(kToken); }
  // A slot with player 0 is free, so this counts the taken places, whoever holds them.
  static int Joined() {
    return static_cast<int>(
        std::ranges::count_if(Game().Slots, [](auto& slot) { return slot->PlayerID.Value() != 0; }));
  }
  static bool IsShown(const char* path) { return View()->At(path)->IsActive(); }

  void ArriveAtTower(const std::string& patch = "") {
    // Chosen before Arrive, so that the patch is applied on top of this situation.
    situation = "Ladder";
    Arrive(patch);
  }
  void VisitMarlow() {
    SceneHelper::LeaveTown(Sandbox::kNeighbour, 1);
    // Arriving at home has already brought one such answer, so the second is the one for the
    // neighbour's town.
    WaitForAnswer("TownLoadFinishedReq", 2);
    WaitUntil([] { return !DataManager::Instance().IsInMyTown() && State() == UIState::Normal; });
    Pass(1);
  }
  void TouchTower() {
    TouchBuilding(IdentifierType::Landmark);
    Pass(1.5);
  }
  // Touches the first free place at the top of the ladder.
  void TouchFreePlace() {
    // Hidden places and those without their "nobody" mark are passed over. One place is touched
    // per call, and the helper returns at once, so that FAIL is reached only when no place was
    // free. FAIL needs a function that returns void, which is why the helper reports no result.
    for (engine::SceneObject* place : View()->At("ladder/players")->Children()) {
      if (!place->IsActive() || !place->At("nobody")->IsActive()) continue;
      Tap(place);
      return Pass(1);
    }
    FAIL() << "All places are taken";
  }
};

TEST_F(LadderGame, IsHostedFromTheFirstSlotToTheLastReward) {
  ArriveAtTower();
  TouchTower();
  Picture("ladder-settings");
  Touch("slot/up");
  Pass(0.5);
  Picture("ladder-more-slots");
  EXPECT_EQ(TextOf("expand/after/value"), "3");
  // The purchase is answered 2 seconds late, and the 3 seconds that pass after the next touch
  // outlast this, so the missing button below is judged once the answer has surely been worked in.
  servers->Misbehave("LadderGameSlotAddReq", {.Delay = 2});
  Spend("expand/button");
  WaitForAnswer("LadderGameSlotAddReq");
  Touch("slot/up");
  Pass(3);
  EXPECT_FALSE(Find("expand/button")) << "its price would be that of the last one";
  // One slot at 15 crystals: 258 - 15 = 243. A second charge from the later touch on the slot
  // arrow would show here.
  EXPECT_EQ(Me().Money->Crystal(), 258 - 15);
  Touch("multiple/box");
  Touch("LadderSettingWidget/open");
  WaitForAnswer("LadderGameOpenReq");
  Pass(1.5);
  ASSERT_EQ(Game().Slots.size(), 3u);
  EXPECT_EQ(Game().FeeItemCount, 1) << "as the screen shows it";
  EXPECT_EQ(Game().PlayerTarget.Value(), Kivra::LadderGamePlayerTarget::Multiple);
  Picture("ladder-open");

  TouchFreePlace();
  EXPECT_EQ(Joined(), 1);
  EXPECT_EQ(Tokens(), 19);
  // Another player takes the second place without help from the test. With three slots one place
  // then stays free, which is what brings up the question when the host starts.
  WaitUntil([] { return Joined() == 2; });
  Pass(1);
  Touch("notice");
  WaitForAnswer("LadderGameNoticeSendReq");
  Pass(1);
  Picture("ladder-joined");
  EXPECT_THAT(DataManager::Instance().GlobalChat->Buffer.Peek(0)->message,
              testing::HasSubstr("Come and play my ladder game! It costs 1 x Tower token"));
  EXPECT_NE(TextOf("notice/label"), "");

  Touch("start");
  EXPECT_TRUE(IsWritten("There are still free places"));
  Picture("ladder-question");
  Touch("confirm/yes");
  WaitForAnswer("LadderGameCloseReq");
  // The pictures are taken 0.7 and 4 seconds after the answer, first during the countdown and then
  // during the walk, so these times depend on the length of the countdown.
  Pass(0.7);
  Picture("ladder-countdown");
  Pass(3.3);
  Picture("ladder-walk");
  // There are three rods between two neighbouring rails.
  EXPECT_EQ(View()->At("ladder/rods")->ChildCount(), 1 + 6);
  WaitForAnswer("LadderGameCommissionCollectReq");
  // The commission is awaited first, and by then the player's own reward must have been requested,
  // exactly once.
  EXPECT_EQ(servers->CountOf("LadderGameRewardCollectReq"), 1);
  EXPECT_TRUE(Game().CommissionCollected.Value());
  Pass(1);
  Picture("ladder-over");

  PressBack();
  Pass(1.5);
  TouchTower();
  Picture("ladder-reopened");
  EXPECT_TRUE(IsShown("cooltime"));
  int crystals = Me().Money->Crystal();
  Touch("cooltime/button");
  Pass(0.5);
  Touch("cooltime/button");  // the second touch, which spends the crystals
  WaitForAnswer("LadderGameCoolTimeSkipReq");
  EXPECT_LT(Me().Money->Crystal(), crystals);
  Pass(1);
  Touch("DRT/open");
  EXPECT_TRUE(IsWritten("Others have not collected"));
  Touch("confirm/yes");
  WaitFor("LadderSettingWidget");
  Pass(1);
  // The fee starts at 1 as in the first game, so one touch makes it 2. The question before this
  // has to be answered with yes, or the settings would not appear.
  Touch("fee/up");
  Touch("LadderSettingWidget/open");
  WaitForAnswer("LadderGameOpenReq", 2);
  EXPECT_EQ(Game().FeeItemCount, 2);
}

TEST_F(LadderGame, IsJoinedAtMarlowsByThoseWhomHeLets) {
  ArriveAtTower();
  VisitMarlow();
  TouchTower();
  Picture("ladder-marlow");
  EXPECT_FALSE(IsShown("start") || IsShown("notice") || IsShown("commission"));
  // The finger is held down for the picture and lifted afterwards, since the explanations must be
  // gone again once it is released.
  for (const char* held : {"option", "fee"}) {
    finger.Press(PointOf(View()->At(held)));
    Pass(0.5);
    Picture(fmt::format("ladder-held-{}", held));
    finger.Release();
    Pass(0.5);
  }
  EXPECT_FALSE(IsShown("option_panel") || Find("Tooltip Storage Item"));
  // The refusal holds for one request. The first touch is therefore turned down and the second
  // gets the place; the third is stopped in the game because the player has joined, so the count
  // of requests stays at 2.
  servers->Misbehave("LadderGameJoinReq", {.Result = 31});  // the answer if another player has taken the place
  TouchFreePlace();
  TouchFreePlace();
  // The other test starts from the same situation and has 19 tokens after a fee of 1, so 17 means
  // that 3 were paid. Two equal fees cannot add up to 3, so the refused attempt cost nothing.
  EXPECT_EQ(Tokens(), 17);
  EXPECT_EQ(Joined(), 3);
  TouchFreePlace();
  EXPECT_EQ(servers->CountOf("LadderGameJoinReq"), 2);
}

TEST_F(LadderGame, AStrangerReadsWhyTheyMayNotJoinUntilTheyAreAFriend) {
  ArriveAtTower(R"({"Society": {"Friends": {"Neighbour": []}}, "NeighbourTown": {"LadderGame": {"PlayerTarget": 2}}})");
  VisitMarlow();
  TouchTower();
  TouchFreePlace();
  Picture("ladder-stranger");
  EXPECT_TRUE(IsWritten("Only the host's friends may join."));
  // The game turns the stranger away by itself, before a request is sent.
  EXPECT_EQ(servers->CountOf("LadderGameJoinReq"), 0);
  // Doubled braces stand for single ones in a format string, so an id of 5 would give {"AvatarId":
  // 5}. The neighbour names the player as the new friend, and the same touch that failed above
  // must then succeed without reopening the screen.
  std::string wren = fmt::format(R"({{"AvatarId": {}}})", DataManager::Instance().MyAvatarID);
  EXPECT_EQ(servers->AskAsNeighbour("FriendAddReq", wren, Sandbox::kNeighbour), "Success");
  Pass(0.5);
  TouchFreePlace();
  EXPECT_EQ(Joined(), 3);
}

TEST_F(LadderGame, AGameForTheGuildIsOpenToItsMembers) {
  // The friends' list is emptied here as well, so that only the membership can be what lets the
  // player in.
  ArriveAtTower(R"({"Association": {"AssociationId": 7}, "Society": {"Friends": {"Neighbour": []}},
                    "NeighbourTown": {"LadderGame": {"PlayerTarget": 4}}})");
  VisitMarlow();
  TouchTower();
  TouchFreePlace();
  EXPECT_EQ(Joined(), 3);
}

TEST_F(LadderGame, ARefusedRewardIsAskedForOnceAtEachOpening) {
  // Slot 9, which has one of the rewards, is outside the board.
  ArriveAtTower(R"({"Town": {"LadderGame": {
      "GameSeed": 7, "CanOpenAt": "now+01:00:00", "SlotCount": 2, "FeeRef": 1, "FeeItemCount": 5, "SlotList": [
        {"SlotNo": 1, "ItemType": "Coin", "RewardItem": {"ItemRef": 0, "Count": 250}, "PlayerId": 5},
        {"SlotNo": 2, "ItemType": "Heart", "RewardItem": {"ItemRef": 0, "Count": 2}, "PlayerId": 5},
        {"SlotNo": 9, "ItemType": "Heart", "RewardItem": {"ItemRef": 0, "Count": 2}, "PlayerId": 0}]}}})");
  // The slots are given to the player in the game's own data, so that it believes it has rewards
  // to collect, which the servers then refuse.
  for (const auto& slot : Game().Slots) slot->PlayerID = DataManager::Instance().MyAvatarID;
  servers->Misbehave("LadderGameRewardCollectReq", {.Result = 33}, Sandbox::kAlways);
  TouchTower();
  WaitForAnswer("LadderGameCommissionCollectReq");
  Pass(5);
  Picture("ladder-refused");
  // The 5 extra seconds leave room for a repetition: with every request refused, the count must
  // stay at 2 and not grow while the screen is open.
  EXPECT_EQ(servers->CountOf("LadderGameRewardCollectReq"), 2);
}

}  // namespace
