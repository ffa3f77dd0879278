/*
 * Plays the specialty makers from three sides: the owner who accepts or denies a hand, collects
 * and upgrades; the visitor who lends one; and the player who places, moves and stores a maker.
 * Most tests prepare the town through the JSON given to EnterAt, act by touch, and then compare
 * the screens, the requests counted by the servers and the client's data. Changes made by the
 * neighbour reach an open town through Notify. Time passes in two ways: Pass lets the game run on,
 * while Skip moves the server's clock by seconds so that production and cooldowns end.
 */
#include "engine/platform/device/Window.h"
#include "game/data/player/StorageSpecialtyData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/foundation/ServerTime.h"
#include "game/interaction/placement/UIStatePlaceOutdoor.h"
#include "game/net/requests/SpecialtyMakerRequests.h"
#include "game/world/workshops/SpecialtyMakerController.h"
#include "game/world/workshops/SpecialtyMakerManager.h"
#include "schema/design/Specialty.h"
#include "schema/wire/Specialty.h"
#include "tests/game/makers/AtTheMakers.h"
#include "tests/support/game/Records.h"

namespace {

using Clip = SpecialtyMakerObject::animType;

class Makers : public AtTheMakers {
 protected:
  // The first maker of whichever town is loaded, the player's own or the neighbour's.
  static constexpr InstanceID kPress{IdentifierType::SpecialtyMaker, 1};
  static constexpr GridPos kBeforePress{-20, 19};
  static constexpr std::int32_t kSyrup = 58901, kPlainPress = 46011;

  // Wraps a single change in the list that the notice expects and delivers it as if the server had
  // sent it. The pause gives the client time to apply it before the test looks.
  void Notify(const std::string& change) {
    servers->Notify(*RecordOf<Kivra::SpecialtyMakerChangeNoti>(R"({"SpecialtyMakerChangeList": [)" + change + "]}"));
    Pass(1);
  }

  // Looks the maker up afresh at each call, so after a visit or a new sign-in it belongs to the
  // town loaded then. It must exist, as the result is dereferenced unchecked.
  static SpecialtyMakerController& Press() { return *SpecialtyMakerManager::Instance().Ctrls.Find(1); }
  void OpenPress() { Open(kPress, "Specialty Widget"); }
  // Waits for screens and animations to give the town back; a tap before that might not reach the
  // maker.
  void WaitUntilFree() {
    WaitUntil([] { return State() == UIState::Normal; });
    Pass(1);
  }
};

TEST_F(Makers, AHandIsAcceptedAndBringsItsRewardWithTheProduct) {
  // Without factories, none of them can put up a FactoryComplete Widget, which the test later
  // expects to appear for the press and to vanish on collecting.
  EnterAt(kBeforePress, R"({"Town": {"FactoryList": []}})");
  EXPECT_TRUE(Press().Object->IsPlaying(Clip::produce));
  OpenPress();
  // The choice of who may help is saved however the player leaves the screen, and also when the game ends while the
  // screen is open.
  Touch("Setting/Friend");
  // Tells the game that it is being paused, which has to save the choice while the screen stays
  // open.
  engine::Window::TellPaused(true);
  WaitForAnswer("SpecialtyMakerHanderTargetReq");
  Touch("Setting/Guild");
  Pass(1);
  Picture("maker-setting");
  // Moving on to the level screen is another way of leaving, so it sends the second request.
  Touch("Buttons/LevelUp");
  WaitForAnswer("SpecialtyMakerHanderTargetReq", 2);
  Pass(1);
  PressBack();
  WaitUntilFree();
  EXPECT_EQ(static_cast<int>(Press().Data->HanderTargetType), 3);

  // A hand that is offered while the owner chooses shows at once, and the choice is not lost.
  OpenPress();
  Touch("Setting/Friend");
  // The offer arrives from the server within these 25 seconds, while the owner's new choice is
  // still unsaved.
  Skip(25);
  WaitFor("ICON_3D_Profile");
  Pass(0.5);
  Picture("maker-waiting");
  Touch("Waiting/Accept");
  WaitForAnswer("SpecialtyMakerHanderConfirmReq");
  EXPECT_TRUE(Find("Inner/Progress"));
  Picture("maker-progress");
  PressBack();
  // The choice made before the hand arrived is sent only now, on leaving, as the third request.
  WaitForAnswer("SpecialtyMakerHanderTargetReq", 3);
  WaitUntilFree();

  OpenPress();
  // Production ends while the screen is open. Nobody presses back, so WaitUntilFree succeeds only
  // if the screen closes itself.
  Skip(4 * 3600);
  WaitUntilFree();
  EXPECT_EQ(servers->CountOf("SpecialtyMakerHanderTargetReq"), 3) << "the screen has closed with nothing changed";
  EXPECT_TRUE(Find("FactoryComplete Widget"));
  WaitUntil([] { return Press().Object->IsPlaying(Clip::idle01); });
  Picture("maker-finished");
  // On a finished maker the tap collects at once and opens no screen.
  Tap(kPress);
  WaitForAnswer("SpecialtyMakerCollectReq");
  EXPECT_EQ(Me().Stuff->FindItemByRefID(kSyrup), 1);
  // The fifth marble is the reward for the accepted hand and comes together with the syrup.
  EXPECT_EQ(Me().Ticket->GetCount(kMarble), 4 + 1);
  EXPECT_FALSE(Find("FactoryComplete Widget"));
  EXPECT_FALSE(Find("ICON_3D_Profile"));
  // Collecting starts the next round, so the maker goes from idle back to producing.
  WaitUntil([] { return Press().Object->IsPlaying(Clip::produce); });
}

TEST_F(Makers, OneIsRaisedByALevelAndThenByAGrade) {
  // Sets up what the upgrades need: a second press of the same kind and two tickets for the grade.
  // The hand already in the maker is there to block the grade later on.
  EnterAt(kBeforePress, R"({"Player": {"SpecialtyItemList": [{"SpecialtyRef": 46012, "ItemCount": 1}],
      "TicketList": {"+": [{"TicketRef": 112, "Count": 2}]}},
      "Town": {"SpecialtyMakerList": {"SpecialtyMakerNo=1": {"HanderId": 1000000000056780000}}}})");
  OpenPress();
  finger.Press(PointOf(Find("UpPanel/Item")));
  Pass(0.5);
  EXPECT_TRUE(IsWritten("Reed syrup"));
  finger.Release();
  Touch("Buttons/GradeUp");
  Pass(1);
  // The maker is still at its first level, so the grade screen opens but only shows an alert.
  EXPECT_TRUE(Find("Grade/Alert"));
  Picture("grade-too-early");
  PressBack();
  WaitUntilFree();

  OpenPress();
  Touch("Buttons/LevelUp");
  Pass(1);
  EXPECT_FALSE(Find("UpgradeBtn")) << "a brick is missing";
  Picture("level-up");
  // The missing material is covered by paying, which is why this button stands in for UpgradeBtn.
  Spend("PaymentBtn");
  WaitForAnswer("SpecialtyMakerLevelUpReq");
  EXPECT_EQ(Press().Data->SpecialtyMakerRef->Level(), 2);
  EXPECT_FALSE(Press().Data->IsLocked());
  Pass(1);
  Picture("levelled");
  WaitUntilFree();

  OpenPress();
  // Level 2 is the last one of this grade, so only the grade button remains.
  EXPECT_FALSE(Find("Buttons/LevelUp"));
  Touch("Buttons/GradeUp");
  Pass(1);
  Picture("grade-up");
  Touch("UpgradeBtn");
  Pass(0.3);
  // A maker that holds a hand cannot be raised in grade; the owner has to deny the hand first.
  EXPECT_TRUE(IsWritten("has a hand in it"));
  PressBack();
  WaitUntilFree();
  OpenPress();
  Touch("Waiting/Deny");
  WaitForAnswer("SpecialtyMakerHanderConfirmReq");
  // With the hand gone, the setting of who may help takes the place of the waiting view.
  EXPECT_TRUE(Find("Inner/Setting"));
  Touch("Buttons/GradeUp");
  Pass(1);
  Touch("UpgradeBtn");
  // Set before the question is answered, because the request leaves with the Yes. The four seconds
  // give the test time to tap the press in between.
  servers->Misbehave("SpecialtyMakerUpgradeReq", {.Delay = 4});
  Answer("Yes");
  WaitUntilFree();
  Tap(kPress);
  Pass(1);
  EXPECT_FALSE(Find("Specialty Widget")) << "it would take another press for the same grade";
  // Lets the delayed answer arrive, after which the new model can be checked.
  Pass(4);
  WaitUntilFree();
  EXPECT_EQ(Press().Object->modelName, "Specialty_SyrupGrand");
  // The grade has used up the second press and both tickets.
  EXPECT_EQ(Me().Specialty->GetCount(46012), 0);
  EXPECT_EQ(Me().Ticket->GetCount(112), 0);
  Picture("graded");
  ExpectSameAfterSignIn();
  // The maker is looked up again after the sign-in, so this is the grade that the server has
  // stored.
  EXPECT_EQ(Press().Data->SpecialtyMakerRef->ID(), 46021);
}

TEST_F(Makers, AVisitorIsPointedOnlyAtOneThatWouldTakeTheirHand) {
  // The visitor has a hand to lend, so a missing tip can only come from the owner's choice.
  EnterAt(kBeforePress, R"({"NeighbourTown": {"SpecialtyMakerList": {"SpecialtyMakerNo=1": {"HanderTarget": "Guild"}}},
      "Player": {"HandInfo": {"HandCount": 1, "LastUpdateAt": "now"}}})");
  VisitNeighbourAt(kBeforePress);
  EXPECT_FALSE(IsTipShown(TipIconType::SpecialtyMaker));
  OpenPress();
  EXPECT_TRUE(IsWritten("Only the guild may help"));
  Notify(R"({"SpecialtyMakerChangeHanderTarget": {"SpecialtyMakerNo": 1, "HanderTarget": "Any"}})");
  EXPECT_FALSE(IsWritten("Only the guild may help")) << "the open screen follows the owner's choice";
  PressBack();
  // The same maker is pointed at now that anyone may help.
  EXPECT_TRUE(IsTipShown(TipIconType::SpecialtyMaker));
  // Opens a screen of the visitor's own, to see whether the next notice disturbs it.
  Touch("Rose");
  Notify(R"({"SpecialtyMakerChangeLevel": {"SpecialtyMakerNo": 1, "SpecialtyRef": 46012}})");
  EXPECT_TRUE(Find("Rose Info Widget")) << "the owner's pride does not take the visitor's screen";
  PressBack();
  // The maker moves to another part of the town, so its object, the marker over it and the tip
  // must all go.
  Notify(R"({"SpecialtyMakerChangeMove": {"SpecialtyMakerNo": 1, "TownRef": 2, "Pos": {"X": 4, "Y": 4}}})");
  EXPECT_FALSE(Find(kPress));
  EXPECT_FALSE(Find("FieldDeco_PA00_SocialClick01"));
  EXPECT_FALSE(IsTipShown(TipIconType::SpecialtyMaker));
}

TEST_F(Makers, AVisitorIsNotPointedAtOneThatHasFinished) {
  EnterAt(kBeforePress);
  VisitNeighbourAt(kBeforePress);
  // Both signs must be there first, or their absence after the skip would prove nothing.
  EXPECT_TRUE(Find("FieldDeco_PA00_SocialClick01") && IsTipShown(TipIconType::SpecialtyMaker));
  // Two hours are enough for the neighbour's maker to finish, and a finished one takes no hand.
  Skip(2 * 3600);
  EXPECT_FALSE(Find("FieldDeco_PA00_SocialClick01") || IsTipShown(TipIconType::SpecialtyMaker));
  OpenPress();
  Picture("finished-elsewhere");
  EXPECT_TRUE(IsWritten("You may not help here."));
  // The notice arrives while the screen is open, and the screen must show the new name without
  // being opened again.
  Notify(R"({"SpecialtyMakerChangeGrade": {"SpecialtyMakerNo": 1, "SpecialtyRef": 46021, "ProductRef": 58901}})");
  EXPECT_TRUE(IsWritten("Copper reed press"));
}

TEST_F(Makers, WhoeverBecomesAFriendDuringAVisitMayHelpAtOnce) {
  EnterAt(kBeforePress, R"({"NeighbourTown": {"SpecialtyMakerList": {"SpecialtyMakerNo=1": {"HanderTarget": "Friend"}}},
      "Player": {"HandInfo": {"HandCount": 1, "LastUpdateAt": "now"}}})");
  // Sends a friend request as the neighbour with the player's ID in it, and requires success so
  // that a refused request cannot pass unnoticed. The pause lets the client hear of the change.
  auto marlow = [this](const char* request) {
    std::string wren = R"({"AvatarId": )" + std::to_string(Me().HomeTownID) + "}";
    EXPECT_EQ(servers->AskAsNeighbour(request, wren, Sandbox::kNeighbour), "Success");
    Pass(1);
  };
  // The two start out as friends, so this has to end before the visit.
  marlow("FriendRemoveReq");
  VisitNeighbourAt(kBeforePress);
  EXPECT_FALSE(IsTipShown(TipIconType::SpecialtyMaker));
  marlow("FriendAddReq");
  EXPECT_TRUE(IsTipShown(TipIconType::SpecialtyMaker));
  OpenPress();
  // Lending the hand shows that the server accepts the new friendship too, not only the tip.
  Touch("Tip/Hand");
  WaitForAnswer("SpecialtyMakerHandReq");
}

TEST_F(Makers, OneForTheGuildTakesAMembersHand) {
  EnterAt(kBeforePress, R"({"NeighbourTown": {"SpecialtyMakerList": {"SpecialtyMakerNo=1": {"HanderTarget": "Guild"}}},
      "Association": {"AssociationId": 7}, "Player": {"HandInfo": {"HandCount": 1, "LastUpdateAt": "now"}}})");
  VisitNeighbourAt(kBeforePress);
  // The member list arrives some time after entering; before that the game cannot know that the
  // neighbour is in the same guild.
  WaitUntil([] { return Guild().HasMember(Sandbox::kNeighbour); });
  EXPECT_FALSE(IsTipShown(TipIconType::SpecialtyMaker)) << "only the hand over it asks for help";
  OpenPress();
  Touch("Tip/Hand");
  WaitForAnswer("SpecialtyMakerHandReq");
}

TEST_F(Makers, AHandThatHasComeBackIsLentAcceptedAndSeesTheProduct) {
  // A hand takes an hour to come back. 57 minutes have passed, so the 180 seconds skipped below
  // make it 60.
  EnterAt(kBeforePress, R"({"Player": {"HandInfo": {"HandCount": 0, "LastUpdateAt": "now-00:57:00"}}})");
  VisitNeighbourAt(kBeforePress);
  EXPECT_EQ(Me().MyHandInfo->HandCount(), 0);
  Skip(180);
  Picture("hand-wanted");
  // The marker over the maker opens the same screen as the maker itself.
  Open(Find("FieldDeco_PA00_SocialClick01"), "Specialty Widget");
  Picture("hand-screen");
  Touch("Tip/Hand");
  WaitForAnswer("SpecialtyMakerHandReq");
  EXPECT_TRUE(IsWritten("waits for the owner"));
  // The hand that came back a moment ago has been lent, so the count is 0 again.
  EXPECT_EQ(Me().MyHandInfo->HandCount(), 0);
  EXPECT_FALSE(Find("FieldDeco_PA00_SocialClick01"));
  PressBack();
  // Sent directly, without its screen. It brings the hand back early and costs crystals.
  NetworkHelper::SendAvatarSpecialtyMakerHandCoolTimeSkip(50, {});
  WaitForAnswer("AvatarSpecialtyMakerHandCoolTimeSkipReq");
  EXPECT_EQ(Me().MyHandInfo->HandCount(), 1);
  EXPECT_LT(Me().Money->Crystal(), 58);
  Skip(25);
  // The neighbour accepts some seconds later, which the visitor's client learns from the server.
  WaitUntil([] { return Press().Data->HanderAccept; });
  Skip(2 * 3600);
  EXPECT_TRUE(Find("FactoryComplete Widget"));

  // Changes the client's data by hand: the maker is free and runs for another hour, but the
  // visitor has no hand left. Only the missing hand can then stop the request.
  Press().Data->SetHanderId(0);
  Press().Data->SetFinishAt(ServerNow().AddHours(1));
  Me().MyHandInfo->SetHandCount(0);
  Me().MyHandInfo->SetLastUpdateAt(ServerNow());
  OpenPress();
  Touch("Tip/Hand");
  WaitFor("Hudtip Specialty");
  Pass(1);
  Picture("no-hands");
  // Still the one request from before; without a hand the touch brings up a tip instead.
  EXPECT_EQ(servers->CountOf("SpecialtyMakerHandReq"), 1);
}

TEST_F(Makers, OneIsPlacedMovedAndStored) {
  EnterAt({10, 12}, R"({"Town": {"FarmList": []}})");
  // Starts placing directly, with the press lying at cell (13, 7), so the drag below can pick it
  // up there.
  UIManager::Instance().ChangeState(std::make_shared<UIStatePlaceOutdoor>(
      kPlainPress, IdentifierType::SpecialtyMaker, engine::Vector3(PointOf(GridPos(13, 7))), 0, 0, 0, 0, 0));
  Pass(0.5);
  Drag(GridPos(13, 7), GridPos(14, 7));
  Touch("00_Place");
  WaitForAnswer("SpecialtyMakerAddReq");
  // The town already has maker 1, so the new one is expected under number 2.
  auto placed = SpecialtyMakerManager::Instance().Ctrls.Find(2);
  ASSERT_TRUE(placed);
  EXPECT_EQ(Me().Specialty->GetCount(kPlainPress), 0);
  // Nothing may stay behind under number 0 once the server has given the maker its own number.
  EXPECT_FALSE(SpecialtyMakerManager::Instance().Ctrls.Find(0));
  WaitUntil([&] { return placed->Object->IsPlaying(Clip::produce); });
  // Placing goes on after a maker has been set down, so it has to be left before the next step.
  PressBack();
  WaitUntilFree();

  // Copied before the move, because the data's own cell changes with it.
  GridPos first = placed->Data->GridPos;
  Carry(placed->ID(), {8, 7});
  Touch("00_Place");
  WaitForAnswer("SpecialtyMakerMoveReq");
  // The cells the maker has left must be free again, or nothing else could be built there.
  EXPECT_FALSE(Has(first, GridOccupants::Prop));
  EXPECT_TRUE(Has(placed->Data->GridPos, GridOccupants::Prop));
  Pass(1);

  // Carried to the cell where it already stands, only to bring up the buttons with Store among
  // them.
  Carry(placed->ID(), placed->Data->GridPos);
  Touch("Store");
  WaitForAnswer("SpecialtyMakerRemoveReq");
  EXPECT_EQ(Me().Specialty->GetCount(kPlainPress), 1);
  EXPECT_FALSE(Has(placed->Data->GridPos, GridOccupants::Prop));
}

}  // namespace
