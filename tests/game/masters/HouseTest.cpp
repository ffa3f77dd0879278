/*
 * Plays the life of hired workers: moving in and out of the work house, hiring, renewing,
 * equipment, pets, the end of a hire, and the player's own eating. Requests go out through the
 * real screens, or through NetworkHelper where the screen is beside the point, and delayed or
 * failing answers are arranged with Misbehave beforehand. The tests then compare three views of
 * one worker that must agree: the record from Worker, the body in the town and the cards on the
 * screens. A record can be replaced or vanish at any answer, so the tests look it up again by ID.
 */
#include "engine/render/camera/Camera.h"
#include "engine/widgets/controls/PopupList.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyEnergyData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/MasterRequests.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/avatar/EquipmentSlots.h"
#include "game/ui/screens/masters/ContentSelectWidget.h"
#include "game/ui/screens/masters/MasterDetailWidget.h"
#include "game/ui/screens/masters/MasterHiringUtilities.h"
#include "game/ui/screens/masters/MasterHiringWidget.h"
#include "game/ui/screens/masters/MasterListWidget.h"
#include "game/ui/screens/masters/MasterLookView.h"
#include "game/ui/screens/pets/PetDetailWidget.h"
#include "game/world/helpers/SceneHelper.h"
#include "schema/wire/Energy.h"
#include "schema/wire/Equipment.h"
#include "tests/game/masters/TownWithMasters.h"
#include "tests/support/game/Openings.h"

#include <fmt/format.h>

namespace {

class MastersAtHome : public TownWithMasters {
 protected:
  // Waits for the list screen and returns the IDs it holds in its own order, so comparisons also
  // check sorting and filtering.
  std::vector<std::int64_t> Listed() {
    std::vector<std::int64_t> ids;
    for (auto& master : WaitFor("MasterListWidget")->GetComponent<MasterListWidget>()->masters)
      ids.push_back(master->MasterID());
    return ids;
  }
  // Needs a worker who is still hired, as the record is dereferenced unchecked. Server time is
  // used because Skip moves it.
  static double DaysLeft(std::int64_t id) { return (Worker(id)->Data->expireTimer() - ServerNow()).TotalDays(); }
  void PayWithCrystals() {
    Press("WithCrystals");
    // Paying may take a second touch. It is given only if the button is still there and IsFree
    // says no, so a first touch that was enough is not repeated.
    if (Find("MasterHiringWidget/WithCrystals") && !IsFree()) Press("WithCrystals");
  }
};

TEST_F(MastersAtHome, TheyMoveInAndOutAndOneMoreIsHired) {
  // Five of eight places in the barn are taken, which leaves room for three eggs. The ticket pays
  // for the renewal later on.
  EnterVillage(R"("Barn": {"BarnCapacity": 8, "BarnItemList": [{"BarnItemRef": 52001, "BarnItemCount": 5}]},
                  "TicketList": {"+": [{"TicketRef": 10002, "Count": 1}]})");
  StandAt({13, 24});
  Picture("house");
  Tap(SceneHelper::FindBuildingObject(IdentifierType::MasterWorkHouse, 0));
  WaitFor("MasterWorkHouseWidget");
  Pass(0.7);
  Picture("work-house");
  Press("None/Add");
  Picture("chooser");
  PressAt(CardOf(kQuill, "MasterChooseWidget"));
  Picture("detail-hired");
  Press("BtnAddWorkHouse");
  EXPECT_TRUE(Worker(kQuill)->InWorkHouse());
  EXPECT_FALSE(Find("MasterChooseWidget") || Find("MasterDetailWidget"));

  // All hired workers live in the house now, so its new room offers to hire another worker.
  Spend("Unlock");
  Pass(0.7);
  // The balance after the room is paid for; the hire below takes another 20 and leaves 188.
  EXPECT_EQ(Me().Money->Crystal(), 208);
  Press("None/Add");
  // The finger is held on the card because the tooltip is checked before it is released.
  finger.Press(PointOf(WaitFor("Animating/SR")));
  Pass(0.5);
  Picture("hiring");
  EXPECT_TRUE(Find("Tooltip Storage Item/Child"));
  finger.Release();
  Pass(0.5);
  PayWithCrystals();
  WaitForAnswer("MasteHireReq");
  Pass(0.8);
  EXPECT_EQ(Me().Money->Crystal(), 188);
  // The new worker has the ID 4 and is sorted in before Hollis, not added at the end.
  EXPECT_EQ(Listed(), (std::vector<std::int64_t>{kMarigold, kQuill, 4, kHollis}));
  Picture("list");
  Press("AttrGroup/Chosen");
  Picture("filter");
  PressAt(WaitFor("AttrGroup/Rows")->Children()[1]);
  EXPECT_EQ(Listed(), std::vector{kQuill});

  // Renewing Quill's contract while he works replaces his record. The town must still show him only once, and remove
  // him when he stops.
  NetworkHelper::SendMasterSendToWorkReq(kQuill, Kivra::WorkKind::Factory, 3, 9411, 0);
  PressAt(CardOf(kQuill, "MasterListWidget"));
  Press("Renew");
  Press("Animating/Duration");
  Picture("renewing");
  auto* times = WaitFor("Animating/Duration")->GetComponent<engine::PopupList>();
  // The open list is closed first, and the choice is then set directly instead of by touch.
  times->Close();
  times->Set("3d");
  Press("WithTicket");
  Pass(0.8);
  // The three new days are added to the 2.25 that were left and do not replace them.
  EXPECT_NEAR(DaysLeft(kQuill), 5.25, 0.01);
  // Marigold and Quill, once each; a body left over from the old record would make three.
  EXPECT_EQ(Bodies(), 2u);
  // The body must point to the new record, or it would go on showing the old one.
  EXPECT_EQ(Body(kQuill)->Data, Worker(kQuill));
  NetworkHelper::SendMasterStopWorkReq(kQuill);
  Pass(0.3);
  EXPECT_EQ(Bodies(), 1u);

  PressAt(CardOf(kMarigold, "MasterListWidget"));
  Picture("detail-skills");
  Press("PeiJian");
  Press("BtnAttrTab");
  Picture("detail-talents");
  Press("ZhuangBei");

  // Marigold leaves the house with six eggs, of which only three fit into the barn. So the game asks a second time.
  Press("BtnSkillTab");
  Press("BtnRemoveWorkHouse");
  Press("B2/Yes");
  EXPECT_TRUE(IsWritten("the rest will be lost"));
  Press("B2/Yes");
  EXPECT_FALSE(Worker(kMarigold)->InWorkHouse());
  // Five eggs and the three that fit make eight, the barn's capacity; the other three are lost.
  EXPECT_EQ(Me().Stuff->FindItemByRefID(kEgg), 8);
  EXPECT_EQ(Bodies(), 0u);
  Press("MasterDetailWidget/Elf");
  EXPECT_TRUE(Find("PetSelectFollowWidget"));
  EXPECT_FALSE(Find("MasterDetailWidget"));
  UIManager::Instance().ChangeToBasicState();
  Pass(6);  // until the goods have flown to the HUD
  ExpectSameAfterSignIn();
}

TEST_F(MastersAtHome, OneIsEquippedAndWhatHeWearsComesBackWhenHeLeaves) {
  // Ten minutes are left, which the test skips further down after dressing him.
  EnterVillage(R"("AvatarMasterList": {"2": {"expireTimer": "now+00:10:00"}})");
  // Counts pieces, not sockets, so a suit counts once.
  auto worn = [] { return Me().Equipment->GetMasterEquipments(kQuill).size(); };
  auto shows = [this](const std::string& socket) {
    return WaitFor("ZhuangBeiRoot/" + socket)->GetComponent<EquipmentSlot>()->equipmentData != nullptr;
  };
  // Opens the socket's selection and takes the first piece on offer.
  auto putOn = [this](const std::string& socket) {
    Press("ZhuangBeiRoot/" + socket);
    PressAt(WaitFor("EquipmentSelectWidget")->GetComponentInChildren<EquipmentItemSlot>()->object->At("Child"));
  };
  // Remembered to show that dressing a worker leaves the player's own equipment as it is.
  std::size_t ofThePlayer = Me().Equipment->GetMyEquipments().size();
  OpenView("Master/MasterListWidget");
  PressAt(CardOf(kQuill, "MasterListWidget"));
  putOn("HeadAcc");
  putOn("Foot");
  Picture("equipped");
  EXPECT_EQ(worn(), 2u);
  auto isShown = [](std::int32_t piece) { return Worker(kQuill)->Appearence->IsEquipped(piece); };
  for (const auto& piece : Me().Equipment->GetMasterEquipments(kQuill)) EXPECT_TRUE(isShown(piece->Data->Ref()));
  EXPECT_TRUE(shows("HeadAcc") && shows("UpperBody") && shows("Foot")) << "the suit takes three sockets";
  EXPECT_EQ(TextOf("Prosperity/Count"), "8");
  EXPECT_EQ(Me().Equipment->GetMyEquipments().size(), ofThePlayer);

  // The suit is taken off by a socket other than the one it was put on by, and the foot socket
  // must become empty with it.
  Press("ZhuangBeiRoot/LowerBody");
  Press("Unequip");
  EXPECT_FALSE(shows("Foot"));
  // The suit gave 5 of the 8 points, so the head piece alone leaves 3.
  EXPECT_EQ(TextOf("Prosperity/Count"), "3");

  engine::Vector2 look = PointOf(WaitFor("MasterDetailWidget/Look"));
  // Dragging across the figure turns it and must not count as a touch that closes the screen.
  Drag(look, look + engine::Vector2(90, 0));
  Picture("turned");
  EXPECT_TRUE(Find("MasterDetailWidget"));

  Skip(600);
  // Nobody sends him away: the game itself has to notice that the hire has ended.
  WaitUntil([] { return !Worker(kQuill); });
  Pass(1);
  // His last piece comes off with him, so nothing stays assigned to a worker who is gone.
  EXPECT_EQ(worn(), 0u);
  UIManager::Instance().ChangeToBasicState();
  ExpectSameAfterSignIn();
}

TEST_F(MastersAtHome, AHireEndsWhileItsScreenIsOpen) {
  // Marigold has two minutes left, while Quill's hire ended a minute ago and must be cleared up
  // right after entering.
  EnterVillage(R"("AvatarMasterList": {"1": {"masterType": "MasterHire", "expireTimer": "now+00:02:00"},
                                       "2": {"expireTimer": "now-00:01:00"}})");
  WaitUntil([] { return !Worker(kQuill); });
  EXPECT_EQ(servers->CountOf("MasterRecoveryReq"), 1);

  // The elf's own screen gives the elf to Marigold.
  PetDetailWidget::Open(*Me().ElfPetDic.Find(1));
  Pass(0.7);
  // The elf has to stop following before a new master can be chosen for it.
  Press("CancelFollow");
  Press("Leader/Nobody");
  PressAt(CardOf(kMarigold, "MasterChooseElfWidget"));
  EXPECT_EQ((*Me().ElfPetDic.Find(1))->MasterId(), kMarigold);
  Press("Leader/MasterLook");
  Pass(0.7);
  Picture("detail-elf");
  ASSERT_TRUE(Find("MasterDetailWidget"));

  // The next two attempts to let Marigold go are refused, so the game has to keep trying.
  servers->Misbehave("MasterRecoveryReq", {.Result = 1}, 2);
  Skip(120);
  Pass(4);
  // One request was for Quill. In these four seconds at most two more may follow, or the game
  // would flood the server after a refusal.
  EXPECT_LE(servers->CountOf("MasterRecoveryReq"), 3) << "one in three seconds";
  // A later attempt succeeds, and her open detail screen must close with her.
  WaitUntil([] { return !Worker(kMarigold) && !Find("MasterDetailWidget"); });
  EXPECT_EQ(Listed(), std::vector{kHollis});
  EXPECT_EQ(Bodies(), 0u);
  EXPECT_EQ(Me().Stuff->FindItemByRefID(kEgg), 11);
  EXPECT_FALSE(Me().MasterData->GetWorkHouseSlotByMasterID(kMarigold));

  // An offer drops what is too small to matter, while the time left shows two units: 5400 seconds
  // are "1h" but "1h:30min". 90300 seconds are a day, an hour and five minutes, and both texts
  // leave out the minutes.
  const struct {
    double seconds;
    const char *offer, *left;
  } times[] = {{1800, "30min", "0h:30min"}, {5400, "1h", "1h:30min"}, {86400, "1d", "1d:0h"}, {90300, "1d1h", "1d:1h"}};
  for (auto& c : times) {
    EXPECT_EQ(MasterHiringUtilities::GetOfferText(engine::TimeSpan::FromSeconds(c.seconds)), c.offer);
    EXPECT_EQ(MasterHiringUtilities::GetFormatedDurationText(engine::TimeSpan::FromSeconds(c.seconds)), c.left);
  }
  // A time that has already run out is shown as zero, not with a minus sign.
  EXPECT_EQ(MasterHiringUtilities::GetFormatedDurationText(engine::TimeSpan::FromSeconds(-90000)), "0h:0min");
}

TEST_F(MastersAtHome, WhoeverLooksTwiceBeforeTheAnswerSeesWhoIsOffered) {
  EnterVillage();
  // Both openings get their answer after two seconds. The second opening comes after about 1.4,
  // before the first answer is there.
  servers->Misbehave("MasteHireInfoReq", {.Delay = 2}, 2);
  MasterHiringWidget::OpenToHire();
  Pass(0.7);
  PressBack();
  Pass(0.7);
  MasterHiringWidget::OpenToHire();
  Pass(3);
  // The look must be filled in although the first screen, which asked first, was closed in the
  // meantime.
  EXPECT_TRUE(WidgetManager::Instance().Get<MasterHiringWidget>()->_masterLookView->appearence);
}

TEST_F(MastersAtHome, ThePlayerIsAskedOrRefusedBeforeAnythingIsSent) {
  // The amounts sit at the limits: 20 crystals pay for one purchase, and half a day is missing to
  // the 90 days that need no question.
  EnterVillage(R"("AvatarMoney": {"Crystal": 20, "FreeCrystal": 20},
                  "TicketList": {"+": [{"TicketRef": 10001, "Count": 1}]},
                  "AvatarMasterList": {"2": {"expireTimer": "now+89.12:00:00"}})");
  MasterDetailWidget::Open(Worker(kQuill), MasterDetailWidget::State::Packing);
  Pass(0.7);
  Press("BtnAddWorkHouse");
  Press("BtnWorkTab");
  // In the Packing state neither button does anything: he does not move in and no work page opens.
  EXPECT_FALSE(Find("WorkPage") || Worker(kQuill)->InWorkHouse());
  Press("MasterDetailWidget/Close");

  MasterHiringWidget::OpenToRenew(Worker(kQuill));
  Pass(0.7);
  PayWithCrystals();
  EXPECT_EQ(servers->CountOf("MasteRenewReq"), 0) << "that would be more than 90 days";
  Press("B2/Yes");
  // 89.5 days and the one that was bought make 90.5; after the Yes the limit may be passed.
  EXPECT_NEAR(DaysLeft(kQuill), 90.5, 0.01);
  Press("Hire");
  PayWithCrystals();
  EXPECT_EQ(servers->CountOf("MasteHireReq"), 0) << "no crystal is left";
  MasterHiringWidget::OpenToRenew(Worker(kQuill));
  Pass(0.7);
  PayWithCrystals();
  EXPECT_EQ(servers->CountOf("MasteRenewReq"), 1) << "none for one who is hired, either";

  // The answer is held back so that the second attempt and the change of screen both happen before
  // it.
  servers->Misbehave("MasteHireReq", {.Delay = 3});
  for (int opened = 0; opened < 2; opened++) {
    MasterHiringWidget::OpenToHire();
    Pass(0.7);
    Press("WithTicket");
  }
  // The player goes elsewhere while waiting, and the late answer must not pull the worker list
  // over this screen.
  OpenView("Pet/PetListWidget");
  WaitForAnswer("MasteHireReq");
  Pass(3.5);
  EXPECT_TRUE(Find("PetListWidget") && !Find("MasterListWidget")) << "the player is busy with something else by then";
  EXPECT_EQ(servers->CountOf("MasteHireReq"), 1) << "nobody has seen the first one yet";
}

TEST_F(MastersAtHome, ThePlayerEatsAndIsAskedBeforeWasting) {
  EnterVillage(R"("EnergyInfo": {"Energy": 85})");
  Press("Profile/Energy");
  Press("Hudtip Energy/Add");
  Picture("energy");
  // The position is taken now, because on the last page the button can no longer be pressed in the
  // usual way.
  engine::Vector2 right = PointOf(WaitFor("PlayerAddEnergyContentSelectWidget/Right"));
  Press("PlayerAddEnergyContentSelectWidget/Right");
  Pass(0.5);
  finger.Tap(right);  // on the last page this button is off, and touching it must not close the screen
  // Picks the slot with the highest index. The slots are read anew each time, as eating a last
  // piece changes them.
  auto eatTheBest = [this] {
    auto slots = WaitFor("PlayerAddEnergyContentSelectWidget")->GetComponentsInChildren<ContentSelectSlot>();
    PressAt((*std::ranges::max_element(slots, {}, [](auto* slot) { return slot->data->Index; }))->object);
  };
  // The answer takes two seconds, so the tap on another piece falls into the wait.
  servers->Misbehave("AvatarEnergyFeedReq", {.Delay = 2});
  engine::Vector2 another =
      PointOf(WaitFor("PlayerAddEnergyContentSelectWidget")->GetComponentInChildren<ContentSelectSlot>()->object);
  eatTheBest();
  finger.Tap(another);
  WaitForAnswer("AvatarEnergyFeedReq");
  Pass(2);
  EXPECT_EQ(servers->CountOf("AvatarEnergyFeedReq"), 1) << "one piece after the other";
  // The first piece gives 10 points, 85 to 95; the next one gives the 5 that are missing to 100.
  EXPECT_EQ(TextOf("Hudtip Energy/Energy/Label"), "95/100");
  eatTheBest();
  EXPECT_EQ(Me().EnergyInfo->MyEnergy->Energy(), 100) << "bread fits exactly, now that the only cake is gone";
  eatTheBest();
  // At 100 there is no room for more, so the third attempt sends nothing.
  EXPECT_EQ(servers->CountOf("AvatarEnergyFeedReq"), 2);
  // Set by hand to leave one point of room, less than the remaining food gives, so the game asks
  // before eating.
  Me().EnergyInfo->MyEnergy->SetEnergy(99);
  eatTheBest();
  Press("Message Widget/No");
  EXPECT_EQ(servers->CountOf("AvatarEnergyFeedReq"), 2) << "it would be wasted";
}

TEST_F(MastersAtHome, ALongListDrawsOnlyWhatIsSeenAndLeavesNothingBehind) {
  std::string crowd;
  // Adds 197 workers, 4 to 200, to the three already there. Doubled braces are literal ones for
  // fmt, and the comma is left out before the first entry.
  for (int id = 4; id <= 200; id++) {
    crowd += fmt::format(
        R"({}{{"MasterId": {}, "Name": "", "Rarity": 1, "Level": 1, "MountingsList": [100026, 2, 110001]}})",
        id > 4 ? "," : "", id);
  }
  EnterVillage(R"("AvatarMasterList": {"+": [)" + crowd + "]}");
  StandAt({0, -2});
  auto cameras = [] { return engine::Camera::All().size(); };
  // Counted before the list is opened, as the limit below is relative to the town's own cameras.
  std::size_t ofTheTown = cameras();
  auto browse = [&] {
    OpenView("Master/MasterListWidget");
    // Jumps to the middle, to the last of the 200 places and back to the start, where Marigold's
    // card can be pressed.
    for (int place : {100, 199, 0}) {
      WaitFor("MasterListWidget")->GetComponentInChildren<UIReuseGrid>()->SetPosition(place);
      Pass(0.1);
      // The limit stays the same for 200 workers, so the list may only keep cameras for the few
      // cards in view.
      EXPECT_LE(cameras(), ofTheTown + 6);
    }
    PressAt(CardOf(kMarigold, "MasterListWidget"));
    UIManager::Instance().ChangeToBasicState();
    Pass(0.6);
  };
  EXPECT_EQ(GrowthOverOpenings(browse), "");
  // The cameras are counted once more after the last closing; all that the list added must be
  // gone.
  EXPECT_EQ(cameras(), ofTheTown);
}

}  // namespace
