/*
 * Plays the order board and the delivery boats by touch, and compares the screens, the player's
 * stock and money, and the requests that the servers have counted. A test arrives with a JSON
 * patch that sets up its orders or boats, opens the screen through the prop in the town, and waits
 * for an answer before it checks what that answer changes. Misbehave spoils the answer to a named
 * request, so it has to be called before the touch that sends the request. Stock and prices are
 * read beforehand, since the later checks are relative to them.
 */
#include "engine/scene/SceneObject.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/core/GameManager.h"
#include "game/core/start/GameFlow.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/data/town/BoatData.h"
#include "game/data/town/LessonBoat.h"
#include "game/net/signin/AuthCtxVisitTown.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/orders/BoardOrderWidget.h"
#include "game/ui/screens/orders/DragonBoatSlotItem.h"
#include "game/world/props/DeliveryDragon.h"
#include "game/world/props/DeliveryOwlState.h"
#include "game/world/props/DeliveryPot.h"
#include "game/world/props/OrderBoard.h"
#include "sandbox/Sandbox.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Boat.h"
#include "schema/wire/Common.h"
#include "schema/wire/Login.h"
#include "schema/wire/OrderBoard.h"
#include "tests/game/orders/PropsInTown.h"

namespace {

constexpr int kCarrot = 50001, kBread = 20120;

class Orders : public PropsInTown {
 protected:
  static BoardOrderData& Board() { return *Me().BoardOrder; }
  static bool ShowsTip(const char* face) { return Find(std::string("BoardOrderTipsWidget/") + face); }

  // Kept apart from OpenBoard because a tap does not always open the widget: while a reward waits,
  // the same tap collects it.
  void TapBoard() {
    GoTo(OrderBoard::Find()->object);
    Tap(OrderBoard::Find());
  }
  void OpenBoard() {
    TapBoard();
    WaitFor("Board Order Widget");
    Pass(1.5);
  }
};

// An order that the player can deliver, one that needs more than they have, a special one, and one in a high slot. The
// board never shows the order in slot 99.
constexpr const char* kThreeOrders = R"({"Player": {"BoardOrderItemList": [
    {"SlotNo": 1, "State": "Normal", "MaterialList": [{"ItemRef": 20120, "Count": 1}, {"ItemRef": 50001, "Count": 2}]},
    {"SlotNo": 2, "State": "Normal", "MaterialList": [{"ItemRef": 20120, "Count": 9}, {"ItemRef": 52001, "Count": 1},
                                                      {"ItemRef": 20101, "Count": 1}]},
    {"SlotNo": 3, "State": "Normal", "SpecialOrder": true, "MaterialList": [{"ItemRef": 54004, "Count": 1}]},
    {"SlotNo": 40, "State": "Normal", "MaterialList": [{"ItemRef": 54004, "Count": 1}]},
    {"SlotNo": 99, "State": "Normal", "MaterialList": [{"ItemRef": 50001, "Count": 1}]}]}})";

TEST_F(Orders, AFingerDeliversAnOrderAndCollectsItsReward) {
  Arrive(kThreeOrders);
  // The later checks are differences from these values: two carrots and one bread less, and the
  // promised coins more.
  auto carrots = Me().GetStuffCount(kCarrot), bread = Me().GetStuffCount(kBread);
  int coins = Me().Money->Coin();
  GoTo(OrderBoard::Find()->object);
  EXPECT_TRUE(ShowsTip("Deliverable"));
  Picture("board");

  OpenBoard();
  Picture("orders");
  EXPECT_FALSE(Find("Grid/99"));
  EXPECT_TRUE(Find("1/Icon_On"));
  EXPECT_FALSE(Find("2/Icon_On"));
  // The promise is read from the card now, because the card no longer shows this order once it is
  // delivered.
  int promised = std::stoi(TextOf("1/Coin/Value"));

  // After a refusal the player can try again.
  servers->Misbehave("BoardOrderItemSupplyReq", {.Result = int(Kivra::BoardOrderResult::UnderflowCrystal)});
  TouchTwice("1/Deliver");
  WaitForAnswer("BoardOrderItemSupplyReq");
  EXPECT_TRUE(Board().IsIdle());
  Pass(2);
  OpenBoard();

  TouchTwice("1/Deliver");
  bool hasCaptions = true;  // also on the cards that are filled again while the board closes
  // The condition doubles as a probe: each poll checks the caption, and one wrong caption keeps
  // hasCaptions false for good. Checking after the loop would miss a caption that was wrong only
  // while the board closed.
  WaitUntil([&] {
    hasCaptions &= !Find("1/Deliver") || TextOf("1/Deliver") == "Deliver";
    return !Find("Board Order Widget");
  });
  EXPECT_TRUE(hasCaptions);
  // The count includes the refused request, so the second answer is the one that sends the goods
  // off.
  WaitForAnswer("BoardOrderItemSupplyReq", 2);
  EXPECT_FALSE(Board().IsIdle());
  EXPECT_TRUE(OrderBoard::Find()->Fx_Effect->IsActive());
  // If the player opens the board while the goods are on their way, a gauge shows how far they are.
  OrderBoard::Find()->SetRemainTime(4);
  Pass(1);
  Tap(OrderBoard::Find());
  // The gauge is read right after the animation passes the middle, so it must lie between 0.4 and
  // 0.6. A later reading would have moved on.
  WaitUntil([] { return OrderBoard::Find()->GetAnimProgressValue() > 0.5f; });
  ASSERT_TRUE(BoardOrderWidget::Find());
  EXPECT_TRUE(BoardOrderWidget::Find()->deleverGage->object->IsActive());
  EXPECT_NEAR(BoardOrderWidget::Find()->deleverGage->Value(), 0.5, 0.1);
  Picture("gauge");
  WaitUntil([] { return !BoardOrderWidget::Find()->deleverGage->object->IsActive(); });
  PressBack();
  WaitUntil([] { return ShowsTip("Acceptable"); });
  EXPECT_TRUE(Board().IsIdle());
  EXPECT_EQ(Me().GetStuffCount(kCarrot), carrots - 2);
  EXPECT_EQ(Me().GetStuffCount(kBread), bread - 1);
  Pass(1);
  Picture("reward-waits");

  TapBoard();
  WaitForAnswer("BoardOrderItemCollectReq");
  // With a reward waiting, the tap must collect without opening the widget, and the coins must
  // grow by exactly what the card promised.
  EXPECT_FALSE(Find("Board Order Widget"));
  EXPECT_FALSE(ShowsTip("Acceptable"));
  EXPECT_EQ(Me().Money->Coin(), coins + promised);
}

TEST_F(Orders, ServingTheBoardBringsASpecialOne) {
  // Only slot 2 is filled at first, so an order found in slot 1 at the end can only have come from
  // serving this one.
  Arrive(R"({"Player": {"BoardOrderItemList": [
      {"SlotNo": 2, "State": "Normal", "MaterialList": [{"ItemRef": 50001, "Count": 1}]}]}})");
  OpenBoard();
  TouchTwice("2/Deliver");
  WaitForAnswer("BoardOrderItemSupplyReq");
  WaitUntil([] { return ShowsTip("Acceptable"); }, 60);
  TapBoard();
  WaitForAnswer("BoardOrderItemCollectReq");
  OpenBoard();
  Picture("special-order");
  EXPECT_TRUE(Find("1/On"));
  EXPECT_TRUE(BoardOrderWidget::GetOrder(1)->SpecialOrder);
}

// Midnight comes once while the board is open, and once while it is closed.
TEST_F(Orders, SpecialOnesComeAgainAtMidnight) {
  constexpr double kDay = 24 * 60 * 60;
  Arrive(R"({"Player": {"AvatarSpecialBoardOrder": {"RemainOrderLimit": 0, "ExtraOrderCount": 2},
      "BoardOrderItemList": [{"SlotNo": 1, "State": "WaitForCoolTime", "CoolEndAt": "today+1.00:00:00",
                              "SpecialOrder": true, "MaterialList": [{"ItemRef": 50001, "Count": 1}]}]}})");
  // The special order is due at midnight, half a day after the start. Skipping 43200 - 60 = 43140
  // seconds leaves one minute, so the old count can be read before the next skip crosses midnight
  // with the board open.
  Skip(kDay / 2 - 60);
  OpenBoard();
  EXPECT_EQ(TextOf("1/Title"), "Special 0/3");
  Skip(60);
  Pass(2);
  EXPECT_EQ(TextOf("1/Title"), "Special 3/3");
  Picture("morning");
  TouchTwice("1/Deliver");
  WaitForAnswer("BoardOrderItemSupplyReq");
  WaitUntil([] { return ShowsTip("Acceptable"); }, 60);
  TapBoard();
  WaitForAnswer("BoardOrderItemCollectReq");
  // One of the three special orders has been served, so two are left.
  EXPECT_EQ(Board().SpecialOrderInfo->RemainOrderLimit(), 2);
  // Three midnights pass with the board closed. The count goes back to 3 and does not add up over
  // the days.
  Skip(3 * kDay);
  OpenBoard();
  EXPECT_EQ(TextOf("1/Title"), "Special 3/3");
}

TEST_F(Orders, TheLastSeedsAreGivenAwayOnlyWhenThePlayerAgrees) {
  // With no farms, the two carrots in the silo are the last ones. Order 1 takes both, 2 - 2 = 0,
  // and that is what brings up the question.
  Arrive(R"({"Town": {"FarmList": []}, "Player": {
      "Silo": {"SiloItemList": [{"SiloItemRef": 50001, "SiloItemCount": 2}]},
      "BoardOrderItemList": [{"SlotNo": 1, "State": "Normal", "MaterialList": [{"ItemRef": 50001, "Count": 2}]},
                             {"SlotNo": 2, "State": "Normal", "MaterialList": [{"ItemRef": 50001, "Count": 1}]},
                             {"SlotNo": 3, "State": "Normal", "MaterialList": [{"ItemRef": 50001, "Count": 1}]}]}})");
  OpenBoard();
  TouchTwice("1/Deliver");
  WaitFor("Crop Seed Confirm Widget");
  Pass(1);
  Picture("last-seeds");
  // Both touches on the button have been made by now, yet nothing may be sent until the player
  // agrees.
  EXPECT_EQ(servers->CountOf("BoardOrderItemSupplyReq"), 0);
  Touch("Crop Seed Confirm Widget/Okay");
  WaitForAnswer("BoardOrderItemSupplyReq");
  EXPECT_EQ(Me().GetStuffCount(kCarrot), 0);
}

TEST_F(Orders, OneThatIsOnItsWayIsNotThrownAway) {
  Arrive(kThreeOrders);
  OpenBoard();
  TouchTwice("1/Deliver");
  WaitForAnswer("BoardOrderItemSupplyReq");
  // This keeps the goods under way long enough for the board to be opened again and the trash
  // button to be touched twice.
  OrderBoard::Find()->SetRemainTime(8);
  Pass(1);
  Tap(OrderBoard::Find());
  TouchTwice("1/Trash");
  Pass(0.5);
  EXPECT_EQ(servers->CountOf("BoardOrderItemRefuseReq"), 0);
}

TEST_F(Orders, ALateAnswerLeavesThePlayerAtTheMissions) {
  Arrive(kThreeOrders);
  OpenBoard();
  // The delay lets the player leave the board and open the missions before the answer arrives. The
  // mission screen must then survive whatever the answer does to the board.
  servers->Misbehave("BoardOrderItemSupplyReq", {.Delay = 3});
  TouchTwice("1/Deliver");
  PressBack();
  Pass(1);
  Touch("MissionCenter");
  WaitForAnswer("BoardOrderItemSupplyReq");
  Pass(1);
  EXPECT_TRUE(Find("Mission Center Widget"));
}

TEST_F(Orders, OneThatIsThrownAwayComesBackByItselfOrForCrystals) {
  Arrive(kThreeOrders);
  OpenBoard();
  TouchTwice("2/Trash");
  WaitForAnswer("BoardOrderItemRefuseReq");
  TouchTwice("3/Trash");
  // A special order asks before it is thrown away, while order 2 went without a question.
  Touch("Question Widget/Yes");
  WaitForAnswer("BoardOrderItemRefuseReq", 2);
  Pass(1);
  Picture("waiting");

  // The price has to be read before the touches, because the button that shows it goes away when
  // the order comes back.
  int crystals = Me().Money->Crystal(), price = std::stoi(TextOf("2/RightNow/Qty"));
  TouchTwice("2/RightNow");
  WaitFor("2/On");
  EXPECT_EQ(Me().Money->Crystal(), crystals - price);
  // Paying brings back order 2 alone. Order 3 needs the hour that is skipped next, and costs
  // nothing.
  EXPECT_TRUE(Find("3/Off"));
  Skip(3600);
  WaitFor("3/On");
  PressBack();
  WaitUntil([] { return !BoardOrderWidget::Find(); });
}

TEST_F(Orders, WhatIsMissingIsBoughtAndDelivered) {
  Arrive(kThreeOrders);
  OpenBoard();
  TouchTwice("2/Deliver");
  TouchTwice("CrystalPayment Widget/Crystal");
  WaitForAnswer("BoardOrderItemSupplyReq");
  // Order 2 asks for nine loaves, more than the player has. The bread ends at 0, which shows that
  // their own loaves were used up and no more were bought than were missing.
  EXPECT_EQ(Board().GetDeliveredOrder(), BoardOrderWidget::GetOrder(2));
  EXPECT_EQ(Me().GetStuffCount(kBread), 0);
}

TEST_F(Orders, WhoCannotPayForAllThatIsMissingIsShownTheShopAndPaysNothing) {
  Arrive(kThreeOrders);
  // Four crystals are fewer than the missing goods cost together.
  Me().Money->SetFreeCrystal(4);
  OpenBoard();
  TouchTwice("2/Deliver");
  WaitFor("CrystalPayment Widget/Crystal");
  Pass(1);
  Picture("missing");
  Touch("CrystalPayment Widget/Crystal");
  WaitFor("NewAllShop Widget");
  Pass(1);
  Picture("missing-shop");
  EXPECT_FALSE(Find("CrystalPayment Widget"));
  // The goods come from two different stores, so both requests are counted: nothing may be bought
  // piecemeal before the whole price is known to be covered.
  EXPECT_EQ(servers->CountOf("BarnItemBuyNowReq") + servers->CountOf("SiloItemBuyNowReq"), 0);
}

TEST_F(Orders, TheScreenScrollsToTheFirstThatCanBeDelivered) {
  // The first four orders ask for something the player lacks, so the fifth is the first that can
  // be delivered. Touching its icon without a drag works only if the screen has scrolled there by
  // itself.
  Arrive(R"({"Player": {"BoardOrderItemList": {
      "SlotNo=1": {"MaterialList": [{"ItemRef": 54004, "Count": 1}]}, "SlotNo=2":
      {"MaterialList": [{"ItemRef": 54004, "Count": 1}]},
      "SlotNo=3": {"MaterialList": [{"ItemRef": 54004, "Count": 1}]}, "SlotNo=4":
      {"MaterialList": [{"ItemRef": 54004, "Count": 1}]},
      "SlotNo=5": {"State": "Normal", "MaterialList": [{"ItemRef": 20120, "Count": 1}]}}}})");
  OpenBoard();
  Touch("5/Items/0/Icon");
  WaitFor("Tooltip Storage Item");
  Picture("scrolled");

  auto placeOfIcon = [this] { return PointOf(Find("5/Items/0/Icon")); };
  engine::Vector2 icon = placeOfIcon(), gapBetweenCards = icon - engine::Vector2(128, 0);
  // The drag starts 128 to the left of the icon, between two cards, and goes 100 to the right. The
  // icon has to follow by more than 50, which shows that the gaps scroll too.
  Drag(gapBetweenCards, gapBetweenCards + engine::Vector2(100, 0));
  EXPECT_GT(placeOfIcon().x, icon.x + 50);
}

class Boats : public PropsInTown {
 protected:
  static BoatData& Boat(int number = 1) { return *DataManager::Instance().Boats.At(number); }
  // The dragon is looked up anew on each call, so a test that refreshes the pot does not hold on
  // to an old one.
  static DeliveryDragon& Dragon() { return *DeliveryPot::Find()->object->At<DeliveryDragon>("Unbroken/Dragons/0"); }
  static auto Owl() { return DeliveryPot::Find()->GetComponentInChildren<DeliveryOwlState>()->State; }

  void OpenBoats() {
    GoTo(DeliveryPot::Find()->object);
    Tap(DeliveryPot::Find());
    WaitFor("DragonBoat Widget");
    Pass(1);
  }
  void CloseBoats() {
    Touch("Frame/Close");
    WaitUntil([] { return !Find("DragonBoat Widget"); });
  }
};

// A friend has already filled the last box.
constexpr const char* kBoatToLoad = R"({"Town": {"BoatList": {"BoatRef=1": {"BoxList": [
    {"BoxNo": 1, "ItemRef": 20120, "ItemCount": 1, "BoxState": "Opened"},
    {"BoxNo": 2, "ItemRef": 50001, "ItemCount": 1, "BoxState": "Opened"},
    {"BoxNo": 3, "ItemRef": 50001, "ItemCount": 2, "BoxState": "Opened"},
    {"BoxNo": 4, "ItemRef": 52001, "ItemCount": 1, "BoxState": "Opened", "HelpState": "NeedHelp",
     "HelperId": 1000000000056780000}]}}}})";

TEST_F(Boats, AreLoadedSentCalledBackAndUnloaded) {
  using State = DeliveryDragon::DragonState;
  Arrive(kBoatToLoad);
  EXPECT_EQ(Dragon().state, State::Idle);
  EXPECT_EQ(Owl(), DeliveryOwlState::OwlState::Ready);
  GoTo(DeliveryPot::Find()->object);
  Picture("pot");

  OpenBoats();
  Touch("BoatItem1/Boat-Send/1/Item");
  Pass(0.3);
  Picture("box-menu");
  Touch("Action/Shipping");
  WaitForAnswer("BoatBoxSupplyReq");
  Pass(0.5);
  Picture("loading");
  Touch("BoatItem1/Button-Now");
  // The count goes on from the first box. Index 2 is box 3, the last one that the player has to
  // fill.
  WaitForAnswer("BoatBoxSupplyReq", 2);
  EXPECT_EQ(Boat().BoxList[2]->BoxState(), Kivra::BoatBoxState::Closed);
  // A helper has filled box 4, so touching it sends a request to close it instead of a supply.
  // With that the boat is full and the dragon gets ready.
  Touch("BoatItem1/Boat-Send/4/Item");
  WaitForAnswer("BoatBoxHelpCloseReq");
  EXPECT_EQ(Dragon().state, State::Ready);
  WaitFor("BoatItem1/RemainTime");
  Picture("sailing");

  // None means that the dragon is out of sight. Only then is the boat called back.
  WaitUntil([] { return Dragon().state == State::None; });
  // The question must lie over the water below the boat.
  Touch("BoatItem1/Button-Skip");
  Pass(0.5);
  Picture("boat-now");
  // Touching the text of the question is enough to accept it.
  Touch("CrystalUseConfirm Widget/Child/Msg");
  WaitFor("BoatItem1/Button-Reward");
  Picture("back");
  WaitUntil([] { return Dragon().state == State::Idle; });
  EXPECT_EQ(Owl(), DeliveryOwlState::OwlState::Arrive);

  // After a refusal the reward can still be collected.
  int reward = Boat().RewardList[0]->ItemRef();
  auto held = Me().GetStuffCount(reward);
  servers->Misbehave("BoatRewardCollectReq", {.Result = int(Kivra::BoatResult::UnderflowMoney)});
  Touch("BoatItem1/Button-Reward");
  WaitForAnswer("BoatRewardCollectReq");
  Pass(2);
  OpenBoats();
  Touch("BoatItem1/Button-Reward");
  // The boxes of the next boat appear only after the reward is taken. The stock has then grown by
  // 2 once, although it was asked for twice.
  WaitFor("BoatItem1/Boat-Send/1/Count");
  EXPECT_EQ(Me().GetStuffCount(reward), held + 2);
  Picture("next-boat");
}

TEST_F(Boats, TheRewardComesBackIfTheServersDoNotTellWhetherItIsCollected) {
  // The reward was due a minute ago, so the boat is back on arrival and nothing has to be skipped.
  Arrive(R"({"Town": {"BoatList": {"BoatRef=1": {"BoatState": "SupplyDone", "RewardAt": "now-00:01:00"}}}})");
  OpenBoats();
  WaitFor("BoatItem1/Button-Reward");
  servers->Misbehave("BoatRewardCollectReq", {.Instead = std::make_shared<Kivra::ErrorAck>()});
  Touch("BoatItem1/Button-Reward");
  // The button goes at the touch, before any answer, which prevents a second request. The error
  // must bring it back together with the icons of the reward.
  EXPECT_FALSE(Find("BoatItem1/Button-Reward"));
  WaitFor("System Message Widget/Yes");
  EXPECT_TRUE(Find("BoatItem1/Button-Reward"));
  EXPECT_TRUE(Find("BoatItem1/Boat-Receive/1/Icon"));
  EXPECT_EQ(TakeComplaints().size(), 1u);
}

TEST_F(Boats, TheDragonLandsOnTimeAlsoWhenThePotWasRefreshedDuringItsTakeOff) {
  using State = DeliveryDragon::DragonState;
  Arrive(
      R"({"Town": {"BoatList": {"BoatRef=1": {"BoxList": [{"BoxNo": 1, "ItemRef": 20120, "ItemCount": 1,
          "BoxState": "Opened"}]}}}})");
  OpenBoats();
  Touch("BoatItem1/Button-Now");
  WaitForAnswer("BoatBoxSupplyReq");
  CloseBoats();
  // The refresh comes right after the departure, while the dragon is still taking off.
  DeliveryPot::Find()->SetDragonAdded();
  Pass(2.5);
  Picture("take-off");
  WaitUntil([] { return Dragon().state == State::None; });
  // The skip stops 12 seconds short of the return so that the landing itself is played. A trade of
  // 10 minutes, for example, skips 600 - 12 = 588 seconds. The dragon must pass through End before
  // it is Idle.
  Skip(Boat().TradingTimeMinute * 60 - 12);
  WaitUntil([] { return Dragon().state == State::End; });
  WaitUntil([] { return Dragon().state == State::Idle; });
}

TEST_F(Boats, AVisitorFillsOnlyTheBoxThatAsksForHelp) {
  Arrive();
  auto carrots = Me().GetStuffCount(kCarrot);
  GameFlow::VisitAnotherTown(std::make_shared<AuthCtxVisitTown>(Sandbox::kNeighbour, 1, false, 0));
  // The player's own town gave the first answer, and the neighbour's gives the second.
  WaitForAnswer("TownLoadFinishedReq", 2);
  Pass(1);
  EXPECT_FALSE(Find("BoardOrderTipsWidget"));
  EXPECT_TRUE(Find("02_BoatOrder"));
  EXPECT_EQ(Dragon().state, DeliveryDragon::DragonState::Idle);

  OpenBoats();
  EXPECT_FALSE(Find("Button-Now") || Find("Button-Switch"));
  // Box 3 does not ask for help, so a visitor gets no menu there.
  Touch("BoatItem1/Boat-Send/3/Item");
  EXPECT_FALSE(Find("HelpAction"));
  Touch("BoatItem1/Boat-Send/1/Item");
  Pass(0.3);
  Picture("help-menu");
  Touch("HelpAction/Shipping");
  WaitFor("BoatItem1/Boat-Send/1/Helper");
  // The five carrots come out of the visitor's own stock.
  EXPECT_EQ(Me().GetStuffCount(kCarrot), carrots - 5);
  CloseBoats();
  EXPECT_FALSE(Find("02_BoatOrder"));
}

// The neighbour fills the box just before the player, whose client does not know it yet.
TEST_F(Boats, WhoeverIsSlowerAtABoxHearsItAndStays) {
  Arrive(R"({"Operators": {"Visitors": 0}, "Town": {"BoatList": {"BoatRef=1": {"BoxList": [
      {"BoxNo": 1, "ItemRef": 50001, "ItemCount": 1, "BoxState": "Opened", "HelpState": "NeedHelp"},
      {"BoxNo": 2, "ItemRef": 50001, "ItemCount": 1, "BoxState": "Opened"}]}}}})");
  OpenBoats();
  Touch("BoatItem1/Boat-Send/1/Item");
  Pass(0.3);
  // The neighbour asks the servers directly while the player's menu is already open, so the client
  // still offers the box when Shipping is touched.
  EXPECT_EQ(servers->AskAsNeighbour("BoatBoxSupplyHelpReq", R"({"BoatRef": 1, "BoxNo": 1})", Me().ID), "Success");
  Touch("Action/Shipping");
  WaitForAnswer("BoatBoxSupplyReq");
  Pass(0.5);
  Picture("slower-at-home");
  EXPECT_TRUE(IsWritten("Somebody has helped already."));
  EXPECT_TRUE(Find("BoatItem1/Boat-Send/1/Helper"));
  // Asking once more shows that the servers still count the box as helped after the player's late
  // try.
  EXPECT_EQ(servers->AskAsNeighbour("BoatBoxSupplyHelpReq", R"({"BoatRef": 1, "BoxNo": 1})", Me().ID),
            "AlreadyHelpedBox");
}

TEST_F(Boats, TheFirstComesUnaskedAndTheSecondIsBuiltAndSwitched) {
  situation = "Village";
  Arrive(R"({"Operators": {"Visitors": 0}, "Player": {"AvatarMoney": {"Coin": 9000}}, "Town": {"BoatList": []}})");
  // The boat list is empty, and the client asks for the first boat without a touch.
  WaitForAnswer("BoatAddReq");
  OpenBoats();
  Picture("offer");
  EXPECT_EQ(TextOf("BoatItem3/Qtys"), "Level 25");
  Touch("BoatItem2/Button-Build");
  WaitFor("BoatItem2/Boat-Send/1/Count");

  Touch("BoatItem2/Boat-Send/2/Item");
  Touch("Action/Help");
  WaitFor("BoatItem2/Boat-Send/2/Help");
  int crystals = Me().Money->Crystal();
  TouchTwice("BoatItem2/Button-Switch");
  WaitForAnswer("BoatSwitchReq");
  // Switching costs 5 crystals. The new boat must not inherit the call for help that was set on
  // the old one's second box.
  EXPECT_EQ(Me().Money->Crystal(), crystals - 5);
  EXPECT_FALSE(Find("BoatItem2/Boat-Send/2/Help"));
}

TEST_F(Boats, AreNotOfferedBesideThatOfALesson) {
  situation = "Village";
  Arrive();
  // The lesson's boat is a local, so it stays alive while the screen is opened and checked.
  LessonBoat boat(std::make_shared<BoatData>(Kivra::Boat()));
  OpenBoats();
  EXPECT_FALSE(Find("BoatItem2/Button-Build"));
}

// The player closes the boats' screen before the answer and opens it again. The new boat must still appear there.
TEST_F(Boats, AreShownToWhoeverComesBackTooEarly) {
  situation = "Village";
  Arrive(R"({"Operators": {"Visitors": 0}, "Player": {"AvatarMoney": {"Coin": 9000}}, "Town": {"BoatList": []}})");
  WaitForAnswer("BoatAddReq");
  // Leaves the screen before the answer and returns. Passing 15 seconds outlasts the delay of 12,
  // so the answer arrives while the new screen is open. The pointers are compared to make sure
  // that the slot shows the box of the current boat and not one of the boat before it.
  auto comeBack = [this] {
    PressBack();
    WaitUntil([] { return !Find("DragonBoat Widget"); });
    OpenBoats();
    Pass(15);
    ASSERT_TRUE(Find("BoatItem2/Boat-Send/1"));
    EXPECT_EQ(Find("BoatItem2/Boat-Send/1")->GetComponent<DragonBoatSlotItem>()->box, Boat(2).BoxList[0]);
  };
  servers->Misbehave("BoatAddReq", {.Delay = 12});
  OpenBoats();
  Touch("BoatItem2/Button-Build");
  comeBack();
  servers->Misbehave("BoatSwitchReq", {.Delay = 12});
  TouchTwice("BoatItem2/Button-Switch");
  comeBack();
}

}  // namespace
