/*
 * Follows time orders and willow orders from the offer or purchase to the reward, the refusal or
 * the end of their time. Most tests start from an order state written into the Arrive patch, move
 * the clock with Skip, and act through the quest list and the supply screens. What was sent to the
 * servers is checked through their answers and counts, and the outcome through coins, tickets,
 * stock and the slots in the list.
 */
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/services/quests/TimedOrder.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/MessageWidget.h"
#include "tests/game/quests/QuestTown.h"

#include <fmt/format.h>

namespace {

class Orders : public QuestTown {
 protected:
  // An accepted order with two boxes: the player has enough bread for the first, and too few carrots for the second.
  static std::string Accepted(const std::string& kind, int ref, const std::string& expireAt, int extensions) {
    // The kind is used three times, as the key and as the start of two field names: "WillowOrder"
    // gives WillowOrder, WillowOrderRef and WillowOrderState. Doubled braces come out as single
    // ones.
    return fmt::format(R"({{"Player": {{"{0}": {{"{0}Ref": {1}, "{0}State": "Accepted", "ExpireAt": "{2}",
        "RemainExtendCount": {3}, "BoxList": [{{"BoxNo": 1, "BoxState": "Opened", "ItemRef": 20120, "ItemCount": 2}},
                                             {{"BoxNo": 2, "BoxState": "Opened", "ItemRef": 50001, "ItemCount": 16}}]}}}}}})",
                       kind, ref, expireAt, extensions);
  }

  // Nothing is checked here, so that a test can also try to fill a box that is full already.
  void Fill(int box) {
    Touch(fmt::format("Grid/{}/Box", box));
    Touch("Tooltip/Supply");
    Pass(1);
  }
};

TEST_F(Orders, ATimeOrderIsOfferedSwitchedAcceptedAndGivenUp) {
  Arrive();
  WaitFor("Slots/TimeOrder/New");
  EXPECT_TRUE(HasCue(2004));
  Touch("Profile/ForeFrame");
  WaitForScreen("MySocialInfoWidget");
  Touch("Slots/TimeOrder/Icon");  // closes the profile and leads to the person who has the order
  Talk("TimeTalk");
  ReadUntil("Views/TimeOrder");
  Picture("order-offer");
  EXPECT_EQ(TextOf("Views/TimeOrder/Fame/Value"), "10");
  EXPECT_FALSE(Find("Buttons/Avandon"));
  // The first switch costs 100 and the second 3, and they are paid in different currencies, so the
  // loop expects the prices in this order.
  for (const char* price : {"100", "3"}) {
    Touch("Buttons/Switch");
    WaitForScreen("TimeOrder Switch Reward Widget");
    Picture("order-switch");
    EXPECT_EQ(TextOf("Pay/Label"), price);
    Touch("Pay");
    Pass(0.5);
    // Paying with crystals may first ask for a confirmation, which a second touch on the same
    // button gives.
    if (Find("CrystalUseConfirm Widget")) Touch("Pay");
    Pass(1.5);
  }
  EXPECT_EQ(TextOf("Views/TimeOrder/Fame/Value"), "15");
  // After two switches there is no third, and the order can now be given up instead.
  EXPECT_TRUE(Find("Buttons/Avandon") && !Find("Buttons/Switch"));
  // A town starts with 2480 coins, so just the first switch was paid in coins.
  EXPECT_EQ(Me().Money->Coin(), 2380);

  Touch("Buttons/Accept");
  WaitForScreen("TimeOrder Supply Widget");
  EXPECT_FALSE(HasCue(2004));
  Touch("Avandon");
  Touch("Question Widget/Yes");
  WaitForAnswer("TimeOrderDropReq");
  WaitUntilFree();
  EXPECT_FALSE(Find("Slots/TimeOrder"));
}

TEST_F(Orders, MoreTimeIsNotRequestedByWhoCannotPay) {
  std::string patch = Accepted("TimeOrder", 1, "now-00:01:00", 2);
  // The search includes both quotes, so it finds the key "TimeOrder" and not "TimeOrderRef". The
  // money is inserted before it, inside Player, with a comma of its own to keep the JSON valid.
  Arrive(patch.insert(patch.find("\"TimeOrder\""), R"("AvatarMoney": {"Coin": 99}, )"));
  Touch("Slots/TimeOrder/Icon");
  WaitForScreen("TimeOrder Extend Widget");
  Touch("Pay");
  WaitUntilFree();
  Pass(1);
  // The client itself must hold the request back; a request refused by the servers would still be
  // counted here.
  EXPECT_EQ(servers->CountOf("TimeOrderExtendReq"), 0);
}

TEST_F(Orders, ATimeOrderRunsOutIsExtendedAndFilled) {
  Arrive(Accepted("TimeOrder", 1, "now-00:01:00", 2));
  Touch("Slots/TimeOrder/Icon");
  WaitForScreen("TimeOrder Extend Widget");
  Picture("order-extend");
  EXPECT_TRUE(IsWritten("another 90 minutes"));
  Touch("Pay");
  WaitFor("Slots/TimeOrder/Action");
  EXPECT_EQ(Me().Money->Coin(), 2280);

  Touch("Slots/TimeOrder/Icon");
  WaitForScreen("TimeOrder Supply Widget");
  // The 14 carrots are fewer than the 16 wanted, so their number is wrapped in a colour code.
  EXPECT_EQ(TextOf("Grid/2/Count"), "[FC321D]14[-]/16");
  EXPECT_FALSE(Find("Actions/Grid/3"));
  Fill(1);
  EXPECT_TRUE(Find("Grid/1/Check"));
  Fill(1);
  EXPECT_FALSE(Find("CrystalPayment Widget")) << "a full box wants nothing";
  // The box took 2 of 4 loaves. Had the second Fill supplied it again, none would be left.
  EXPECT_EQ(Me().GetStuffCount(20120), 2);
  Picture("order-boxes");

  Touch("TimeOrder Supply Widget/Close");
  // Of the 5400 seconds that the extension gave, 5400 - 588 - 20 = 4792 are skipped. That leaves
  // 608 seconds, less the time already spent on the steps since the extension.
  Skip(90 * 60 - 9.8 * 60 - 20);
  WaitFor("Slots/TimeOrder/Time");
  EXPECT_EQ(TextOf("Slots/TimeOrder/Time"), "10 min");
  Picture("order-alarm");
  Touch("Slots/TimeOrder/Icon");
  WaitForScreen("TimeOrder Supply Widget");
  // Two carrots are missing, so this opens the payment in crystals instead of filling the box.
  Fill(2);
  Touch("CrystalPayment Widget/Crystal");
  Pass(0.5);
  if (Find("CrystalUseConfirm Widget")) Touch("CrystalPayment Widget/Crystal");
  WaitForScreen("Quest Reward Widget");
  Touch("Quest Reward Widget/Close");
  WaitUntilFree();
  Skip(10 * 60);  // the order's time ends before the reward is collected
  Touch("Slots/TimeOrder/Icon");
  WaitForScreen("Quest Reward Widget");
  EXPECT_EQ(TextOf("Grid/Fame/Value"), "10");
  Touch("Take");
  WaitForAnswer("TimeOrderCloseReq");
  EXPECT_EQ(Me().Furniture->FindItemByRefID(40002), 1);
}

TEST_F(Orders, AnOrderRunsOutBeforeThePlayersEyes) {
  Arrive(Accepted("TimeOrder", 1, "now+00:05:00", 2));
  WaitFor("Slots/TimeOrder/Action");
  // The order is on the list while its time ends, so the slot has to change without a touch or a
  // new sign-in.
  Skip(5 * 60);
  WaitFor("Slots/TimeOrder/Expired");
  EXPECT_FALSE(Find("Slots/TimeOrder/Action"));
}

TEST_F(Orders, NobodyCallsForAnOfferThatHasRunOut) {
  Arrive(R"({"Player": {"TimeOrder": {"TimeOrderRef": 1, "TimeOrderState": "Added", "ExpireAt": "now+00:05:00"}}})");
  WaitFor("Slots/TimeOrder/New");
  EXPECT_TRUE(HasCue(2004));
  Skip(5 * 60);
  WaitFor("Slots/TimeOrder/Expired");
  Pass(1);
  EXPECT_FALSE(HasCue(2004));
}

TEST_F(Orders, AWillowOrderWithoutAnExtensionIsGivenBack) {
  // With no extensions left, the same touch that opens the extend screen for other orders brings a
  // message, and agreeing to it drops the order.
  Arrive(Accepted("WillowOrder", 4, "now-00:01:00", 0));
  EXPECT_TRUE(Find("Slots/WillowOrder/Expired"));
  Touch("Slots/WillowOrder/Icon");
  Pass(1);
  EXPECT_TRUE(IsWritten("The willow has changed its mind."));
  // The name of the button is taken from the widget, so the path does not depend on which button
  // serves as OK.
  Touch("Message Widget/" +
        WidgetManager::Instance().Get<MessageWidget>("Message Widget")->GetOKButton()->object->Name());
  WaitForAnswer("WillowOrderDropReq");
  EXPECT_FALSE(Find("Slots/WillowOrder"));
}

TEST_F(Orders, AWillowOrderIsChosenAndBought) {
  Arrive(R"({"Player": {"TicketList": {"+": [{"TicketRef": 105, "Count": 2, "CreatedAt": "now"}]}}})");
  UIManager::Instance().ChangeToGUIView("WillowOrder Buy Widget", GUIViewOption::Default);
  WaitForScreen("WillowOrder Buy Widget");
  Picture("willow-clothes");
  EXPECT_EQ(TextOf("Ticket/Number"), "2");
  EXPECT_EQ(TextOf("LView/Price"), "2") << "the newest that the level allows comes first";
  auto picture = [](const char* of) { return Find(of)->At<engine::TextureWidget>("Icon")->texture.Value(); };
  EXPECT_EQ(picture("Child/Ticket"), picture("LView/Button"));
  Touch("DropDown/Grid/0");
  Pass(0.2);
  Picture("willow-kinds");
  // This kind has nothing to offer, so the view must say so and show no button to buy with.
  Touch("DropDown/Grid/3");
  EXPECT_TRUE(Find("View/Empty") && !Find("LView/Button"));
  Touch("Tabs/1");
  Pass(0.5);
  Picture("willow-furniture");
  EXPECT_EQ(TextOf("LView/Price"), "3");
  // The price is 3 and the player has 2 tickets, so no order may come of this touch.
  Touch("LView/Button");
  Pass(1);
  EXPECT_FALSE(quests.WillowOrderData);

  UIManager::Instance().ChangeToBasicState();
  Pass(1);
  UIManager::Instance().ChangeToGUIView("WillowOrder Buy Widget", GUIViewOption::Default);
  WaitForScreen("WillowOrder Buy Widget");
  // Opened anew, the screen shows the first offer again, whose price of 2 uses up both tickets.
  Touch("LView/Button");
  WaitFor("Slots/WillowOrder");
  EXPECT_EQ(Me().Ticket->GetCount(105), 0);
  EXPECT_EQ(TimedOrder(quests.WillowOrderData).Ref(), 2);
}

TEST_F(Orders, AWillowOrderThatComesLateCallsNobodyAway) {
  Arrive(R"({"Player": {"TicketList": {"+": [{"TicketRef": 105, "Count": 9, "CreatedAt": "now"}]}}})");
  UIManager::Instance().ChangeToGUIView("WillowOrder Buy Widget", GUIViewOption::Default);
  WaitForScreen("WillowOrder Buy Widget");
  // The delay makes room for the player to leave the screen and open another one before the order
  // arrives.
  servers->Misbehave("WillowOrderBuyReq", {.Delay = 3});
  Touch("LView/Button");
  PressBack();
  Pass(1);
  Touch("Rose");
  WaitForAnswer("WillowOrderBuyReq");
  WaitUntil([this] { return quests.WillowOrderData != nullptr; });
  Pass(1);
  // The late answer must not close what the player has opened in the meantime; the order shows in
  // the list once that is left.
  EXPECT_TRUE(Find("Rose Info Widget"));
  PressBack();
  WaitFor("Slots/WillowOrder");
}

TEST_F(Orders, AFilledBoxOfAWillowOrderShowsOnlyItsMark) {
  Arrive(Accepted("WillowOrder", 1, "now+01:30:00", 2));
  Touch("Slots/WillowOrder/Icon");
  WaitForScreen("WillowOrder Supply Widget");
  Touch("Grid/1/Box");
  Picture("willow-boxes");
  Touch("Tooltip/ShortCut");
  WaitForAnswer("WillowOrderSupplyReq");
  EXPECT_TRUE(Find("Grid/1/Check") && !Find("Grid/1/Icon"));
  EXPECT_EQ(Me().GetStuffCount(20120), 2);
}

}  // namespace
