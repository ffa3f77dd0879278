/*
 * Tests the treasure boxes that stand in the town and the stock box that holds deliveries of
 * purchases. Most tests arrive in a town with data patched by a piece of JSON, walk to a box,
 * touch a button by name and wait for the servers' answer to a numbered request. They then compare
 * the player's belongings with those before, count the requests the servers got, and read the
 * texts on the screen. Faults are set on the servers before the touch that runs into them.
 */
#include "engine/scene/SceneObject.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/boxes/ProbabilityWidget.h"
#include "game/ui/screens/boxes/StockBoxSlot.h"
#include "schema/design/RandomBox.h"
#include "schema/wire/Advert.h"
#include "schema/wire/Billing.h"
#include "schema/wire/ItemEvent.h"
#include "schema/wire/TreasureBox.h"
#include "tests/game/orders/PropsInTown.h"

#include <fmt/format.h>

#include <gmock/gmock.h>

namespace {

class Boxes : public PropsInTown {
 protected:
  static bool IsFree() { return UIManager::Instance().GetCurrentState() == UIState::Normal; }

  // Waits until no other screen is in the way, walks to the box and taps it. The box must still be
  // in the town, and the pause at the end leaves its screen time to open.
  void OpenBox(int id) {
    WaitUntil(IsFree);
    InstanceID box{IdentifierType::TreasureBox, id};
    GoTo(Find(box));
    Tap(box);
    Pass(1);
  }
  // Returns the total number of all things that the boxes of these tests can hold.
  static std::int64_t Wealth() {
    // Unlike things are simply added up, so a test need not know which of them a box gave: more
    // wealth means that something arrived. Crystals are left out because a box may cost them, and
    // the tests check them on their own.
    std::int64_t wealth = Me().Money->Coin() + Me().Money->Heart();
    for (int ticket : {3002, 108, 109, 112, 30001}) wealth += Me().Ticket->GetCount(ticket);
    for (int material : {55001, 55002, 55003}) wealth += Me().GetStuffCount(material);
    return wealth;
  }
  bool IsOn(const std::string& button) { return WaitFor(button)->GetComponent<TButtonEnabler>()->enableButton; }
};

TEST_F(Boxes, OpenFreelyForAnAdvertOrForCrystals) {
  // The button differs with the kind of box, and only the third kind has a price: 10 crystals for
  // each opening.
  struct {
    int id;
    const char* button;
    int crystals;
  } kinds[] = {{1, "OK", 0}, {2, "Watch", 0}, {3, "Crystal", 10}};
  for (auto& kind : kinds) {
    SCOPED_TRACE(kind.button);
    Arrive(fmt::format(R"({{"Player": {{"TreasureBoxNew": {{"TreasureBoxRef": {}, "MaxOpenNumber": 2}}}}}})", kind.id));
    std::int64_t wealth = Wealth();
    int crystals = Me().Money->Crystal();
    OpenBox(kind.id);
    EXPECT_TRUE(IsWritten("2 of 2"));
    Picture(std::string("box-") + kind.button);
    Touch("Probability");
    Pass(1);
    EXPECT_TRUE(IsWritten("5%")) << "of all that is likely, and the player's level lets in";
    Picture("chances");
    PressBack();
    Pass(1);
    for (int times = 1; times <= 2; times++) {
      // The box was already opened above for the first round. Its screen closes after each
      // collection, so the second round has to open it again.
      if (times == 2) OpenBox(kind.id);
      std::string button = std::string("Buttons/") + kind.button;
      kind.crystals > 0 ? Spend(button) : Touch(button);
      WaitForAnswer("TreasureBoxNewCollectReq", times);
      WaitUntil(IsFree);
      Pass(1);
      EXPECT_GT(Wealth(), wealth);
      wealth = Wealth();
      // The expected sum goes down inside the check itself, and the next line relies on that. With
      // the third kind it falls by 10 in each round, 20 in all, while the other two leave it as it
      // was. FxCrystal must agree with the real balance.
      EXPECT_EQ(Me().Money->Crystal(), crystals -= kind.crystals);
      EXPECT_EQ(Me().Money->FxCrystal.Value(), crystals);
    }
    Pass(3);
    EXPECT_FALSE(Find(InstanceID{IdentifierType::TreasureBox, kind.id})) << "it is empty";
    ExpectSameAfterSignIn();
  }
}

TEST_F(Boxes, WhoseContentDidNotComeGiveItAtTheNextTry) {
  Arrive(R"({"Player": {"TreasureBoxNew": {"TreasureBoxRef": 1, "MaxOpenNumber": 2}}})");
  // Only the first collection is refused. The box allows two openings, so the player can come back
  // to it and try again.
  servers->Misbehave("TreasureBoxNewCollectReq", {.Result = 1});
  for (int times = 1; times <= 2; times++) {
    std::int64_t wealth = Wealth();
    OpenBox(1);
    Touch("Buttons/OK");
    WaitForAnswer("TreasureBoxNewCollectReq", times);
    WaitUntil(IsFree);
    Pass(1);
    // One comparison covers both rounds: the wealth must not grow in the first and must grow in
    // the second.
    EXPECT_EQ(Wealth() > wealth, times == 2);
    // After the refusal, signing in again must show the same state, so the game may not have
    // booked anything that the servers did not give.
    if (times == 1) ExpectSameAfterSignIn();
  }
}

TEST_F(Boxes, ToldOfBetweenTwoTownsWaitForTheNext) {
  Arrive(R"({"Player": {"TreasureBoxNew": {"TreasureBoxRef": 1, "MaxOpenNumber": 2}}})");
  auto news = std::make_shared<Kivra::TreasureBoxNewNoti>();
  // The notice is made from the box the player already has. It is sent before the answer to the
  // town visit, so it comes while one town is being left and the next is not there yet.
  news->SetTreasureBoxNew(std::make_shared<Kivra::TreasureBoxNew>(*Me().TreasureBox));
  servers->Misbehave("AvatarTownLoginVisitReq", {.Before = news});
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  // The second such request belongs to the neighbour's town, as the first was made on arriving in
  // the player's own. Looking for the box any earlier could find the wrong town.
  WaitForAnswer("TownLoadFinishedReq", 2);
  EXPECT_TRUE(Find(InstanceID{IdentifierType::TreasureBox, 1}));
}

TEST_F(Boxes, LeaveThePlayerToWhatHasBeenOpenedSince) {
  Arrive(R"({"Player": {"TreasureBoxNew": {"TreasureBoxRef": 1, "MaxOpenNumber": 2}}})");
  // Each round delays another of the two requests that an opening takes. The box allows two
  // openings, which is one for each round.
  for (const char* late : {"TreasureBoxNewOpenReq", "TreasureBoxNewCollectReq"}) {
    std::int64_t wealth = Wealth();
    OpenBox(1);
    servers->Misbehave(late, {.Delay = 3});
    Touch("Buttons/OK");
    // The player opens another screen while the answer is still on its way. The pause of 6
    // outlasts the delay of 3, so the late answer has come by the time of the checks: it must add
    // the content but leave the new screen open.
    Touch("FieldDeco");
    Pass(6);
    EXPECT_TRUE(Find("PropSelect Widget")) << late;
    EXPECT_GT(Wealth(), wealth);
    PressBack();
  }
}

// The crystals are spent and the advert is shown only after the servers have opened the box.
TEST_F(Boxes, StayShutWhenTheServersSaySo) {
  // Kind 1 is left out because it neither costs crystals nor shows an advert.
  for (int id : {2, 3}) {
    Arrive(fmt::format(R"({{"Player": {{"TreasureBoxNew": {{"TreasureBoxRef": {}}}}}}})", id));
    int crystals = Me().Money->Crystal();
    servers->Misbehave("TreasureBoxNewOpenReq", {.Result = 3});
    OpenBox(id);
    id == 2 ? Touch("Buttons/Watch") : Spend("Buttons/Crystal");
    WaitForAnswer("TreasureBoxNewOpenReq");
    // Leaves time for a collection to be sent by mistake; without the pause, the count of zero
    // below would prove little.
    Pass(5);
    // Takes the one complaint about the refusal out of the list, so the next round counts from
    // nothing again.
    EXPECT_THAT(TakeComplaints(), testing::SizeIs(1));
    EXPECT_EQ(servers->CountOf("TreasureBoxNewCollectReq"), 0);
    EXPECT_EQ(Me().Money->FxCrystal.Value(), crystals);
  }
}

TEST_F(Boxes, TellWhyTheyDoNotOpen) {
  Arrive(R"({"Player": {"AvatarMoney": {"Crystal": 3, "FreeCrystal": 3, "PayCrystal": 0},
                       "TreasureBoxNew": {"TreasureBoxRef": 3}}})");
  // This box costs 10 crystals and the player has 3, so its screen opens but the button is off.
  OpenBox(3);
  EXPECT_FALSE(IsOn("Buttons/Crystal"));
  PressBack();
  Pass(1);
  // With the daily count at 10 the refusal comes a step earlier: the screen does not open at all,
  // and a message gives the reason.
  Me().TreasureBox->SetDailyOpenCount(10);
  OpenBox(3);
  EXPECT_FALSE(Find("TreasureBox Widget"));
  EXPECT_TRUE(IsWritten("No more than 10 boxes"));
}

TEST_F(Boxes, DoNotOpenOnceTheirTimeIsOver) {
  Arrive(R"({"Player": {"TreasureBoxNew": {"TreasureBoxRef": 1, "ExpirationAt": "now+00:01:00"}}})");
  OpenBox(1);
  // The box had one minute left when its screen opened, and two minutes pass with the screen still
  // open. The touch must therefore check the time again and send no request.
  Skip(120);
  Touch("Buttons/OK");
  Pass(1);
  EXPECT_TRUE(IsWritten("It does not open any more."));
  EXPECT_EQ(servers->CountOf("TreasureBoxNewOpenReq"), 0);
}

TEST_F(Boxes, ComeAlsoWhenTheFirstRequestIsRefused) {
  Arrive();
  servers->Misbehave("TreasureBoxNewReq", {.Result = 1});
  // One second more than an hour, after which the game asks for a box by itself.
  Skip(3601);
  WaitForAnswer("TreasureBoxNewReq");
  EXPECT_TRUE(DataManager::Instance().TreasureBoxes.empty());
  Pass(60);
  // After the refusal the game must ask again without the player's help. Once a box has come, the
  // further 120 must bring no third request.
  WaitUntil([] { return DataManager::Instance().TreasureBoxes.size() == 1; });
  Pass(120);
  EXPECT_EQ(servers->CountOf("TreasureBoxNewReq"), 2);
}

TEST_F(Boxes, HoldRareThingsOnlyForThoseWhoAreOldEnough) {
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 9, "Exp": 0, "RewardLevel": 9}}})");
  // Shows the table without any box in the town. The callback tells the widget which type of box
  // it is about.
  WidgetManager::Instance().Show<TreasureProbabilityWidget>(
      [](auto* table) { table->treasureBoxType = Kivra::Blueprint::TreasureBoxType::Free; });
  Pass(1);
  Picture("chances-locked");
  // The chances are shares of what level 9 lets in. What needs level 10 is not counted in them and
  // shows the level instead.
  EXPECT_TRUE(IsWritten("41.76%"));
  EXPECT_TRUE(IsWritten("27.47%"));
  EXPECT_TRUE(IsWritten("21.98%"));
  EXPECT_TRUE(IsWritten("Level 10"));
}

TEST_F(Boxes, ADeliveryOpensTheStockBox) {
  Arrive(R"({"Events": {"LimitedItemEventList": {"LimitedItemEventRef=531": {"EndAt": "now+3.00:00:00"}},
                        "PeriodItemEventList": [{"PeriodItemEventRef": 521, "Title": "Five hearts a day"}]},
             "Player": {"OfferWallBox": {"OfferWallList": [{"OrderId": "poll", "Crystal": 8}]}}})");
  int crystals = Me().Money->Crystal(), tickets = Me().Ticket->GetCount(3002);
  // Nothing is touched here: the first delivery must open the stock box by itself, and the two
  // after it must join the list while it is open.
  servers->Deliver(2002);
  WaitFor("StockBoxWidget/Rows");
  Pass(1);
  EXPECT_TRUE(IsWritten("Crystals 120"));
  for (int offer : {531, 521}) servers->Deliver(offer);
  Pass(1);
  Picture("deliveries");
  EXPECT_TRUE(IsWritten("While the ferry waits"));
  EXPECT_TRUE(IsWritten("Five hearts a day")) << "it was paid for, too";
  Skip(180);
  EXPECT_TRUE(IsWritten("3 minutes ago"));

  // Takes the deliveries of 2002, 531 and 521 one after the other through the same button name.
  // Each answer has to be there before the next touch, or that touch could meet a row that is
  // already being collected.
  for (int taken = 1; taken <= 3; taken++) {
    Touch("Rows/collect");
    WaitForAnswer("BillingCollectReq", taken);
    Pass(0.5);
  }
  constexpr int kForFame = 1;
  // The three deliveries and the extra crystal add 120 + 1 + 30 = 151. The order from the offer
  // wall, collected below with a request of its own, brings 8 more, which makes 159.
  EXPECT_EQ(Me().Money->Crystal(), crystals + 120 + kForFame + 30) << "and something for the first purchase of all";
  EXPECT_EQ(Me().Money->PayCrystal(), 110) << "the rest was a present";
  EXPECT_EQ(Me().Ticket->GetCount(3002), tickets + 5 + 5);
  EXPECT_EQ(Me().LimitedItemEventList[0]->TotalBuyCount(), 132);
  Touch("Rows/collect");
  WaitForAnswer("OfferWallRewardCollectReq");
  Pass(2);
  EXPECT_EQ(Me().Money->Crystal(), crystals + 120 + kForFame + 30 + 8);
  EXPECT_TRUE(Find("StockBoxWidget/Empty"));
  Picture("no-deliveries");
  PressBack();
  Pass(1);
  // With the last row gone, the button for the stock box must leave the HUD as well.
  EXPECT_FALSE(Find("RT/H/BillingBox"));
  ExpectSameAfterSignIn();
}

TEST_F(Boxes, WarnOfWhatIsNotThereForever) {
  // Opens the box from the HUD's button, with a long list in it.
  Arrive(R"({"Events": {"LimitedItemEventList": {"LimitedItemEventRef=531": {"EndAt": "now+20:00:00"}}},
            "Player": {"BillingBox": {"BillingList": [
      {"BillingNo": 1, "SaleItemRef": 1001, "BillingAt": "now-03:00:00"}, {"BillingNo": 2, "SaleItemRef": 531, "BillingAt": "now"},
      {"BillingNo": 3, "SaleItemRef": 3001, "BillingAt": "now"}, {"BillingNo": 4, "SaleItemRef": 1002, "BillingAt": "now"},
      {"BillingNo": 5, "SaleItemRef": 2001, "ThirdParty": true, "BillingAt": "now"}]}}})");
  // Offer 531 ends in 20 hours, which is less than a day, so a warning comes first and the list
  // only after Yes.
  Touch("BillingBox");
  Pass(1);
  EXPECT_TRUE(IsWritten("less than a day"));
  Picture("urgent");
  Touch("B1/Yes");
  Pass(1);
  Picture("urgent-list");
  EXPECT_TRUE(IsWritten("Wheel coins 11"));
  EXPECT_TRUE(IsWritten("3 hour"));
  // 21 hours go past the end of the offer, which had 20 left, while the list stays open. Its row
  // must change without being opened anew.
  Skip(21 * 3600);
  Pass(1);
  EXPECT_TRUE(IsWritten("Its time is over."));
  PressBack();
  Pass(1);
  Touch("BillingBox");
  Pass(1);
  EXPECT_TRUE(IsWritten("Our helpers"));
}

TEST_F(Boxes, SayWhatWasBought) {
  Enter(R"({"Events": {"SaleItemList": {
      "ID=501": {"Payment": 2003}, "ID=511": {"Payment": 2003}, "ID=561": {"Payment": 1001}, "ID=551": {"Payment": 1}}}})");
  // The titles are compared exactly, even to the space at the end of "Golden seeds ". The last two
  // entries cannot be collected, yet they need a title and an icon like the others, because they
  // can stand in the same list.
  struct {
    int saleItem;
    bool isThirdParty;
    const char* title;
    bool isCollectable;
  } cases[] = {{2001, true, "Crystals 50", true},
               {2002, false, "Crystals 120", true},
               {3003, false, "Wheel coins 115", true},
               {1002, false, "Coins 900", true},
               {501, false, "From the carpenter's cellar 260", true},
               {511, false, "Today's basket 260", true},
               {561, false, "For the whole month 1", true},
               {512, false, "Golden seeds ", true},
               {531, false, "While the ferry waits", true},
               {541, false, "The baker's pass", true},
               {551, false, "The pedlar's bag", true},
               {1, false, "For a job well done", false},
               {999, false, "An offer of the past", false}};
  for (const auto& c : cases) {
    auto billing = std::make_shared<Kivra::Billing>();
    billing->SetSaleItemRef(c.saleItem);
    billing->SetThirdParty(c.isThirdParty);
    // The entry is built straight from a billing record, so no delivery and no open screen is
    // needed to check each kind of sale item.
    StockCellData entry(0, billing);
    EXPECT_EQ(entry.title, c.title);
    EXPECT_EQ(entry.IsCollectable(), c.isCollectable) << c.title;
    EXPECT_TRUE(entry.iconTex) << c.title;
  }
}

}  // namespace
