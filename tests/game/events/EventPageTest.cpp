/*
 * Plays the store's page of events, where packs are bought up to their limits, goods are exchanged
 * and paid packs give their rewards by the hour. Show brings an event into view by its title,
 * Marked tells which tab is on, and the widgets in the view are then found by path. A purchase
 * goes from a touch to the servers and comes back as a new count or button text. Several tests
 * delay an answer or a picture and change the view meanwhile, because events can share the same
 * widgets and must not be mixed up.
 */
#include "engine/widgets/TextureWidget.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/shop/NewAllShopWidget.h"
#include "tests/game/events/PlayedEvents.h"

namespace {

// The events' page of the store.
using EventPage = PlayedEvents;

TEST_F(EventPage, TheStoreSellsPacksUntilTheyAreSoldOut) {
  Enter(R"({"Player": {"TicketList": {"+": [{"TicketRef": 30001, "Count": 4, "CreatedAt": "now"}]}}})");
  Touch("Header/Shop");
  Pass(2);
  EXPECT_EQ(Marked(), "Good morning!") << "nobody has to pay for that";
  Picture("store");
  Show("From the carpenter's cellar");
  Pass(2);
  Picture("store-packs");
  EXPECT_EQ(TextOf("Slots/00/Child/Text"), "1/2");
  Touch("Slots/00/Child/Button");
  Touch("Slots/00/Child/Button");
  // Both touches send a request. The 2 is the total for this test, as are the 3 and the 4 further
  // down.
  WaitForAnswer("SpecialItemEventBuyReq", 2);
  Pass(1);
  EXPECT_EQ(TextOf("Slots/00/Child/Text"), "2/2");
  EXPECT_EQ(TextOf("Slots/00/Child/Button"), "Sold out");
  EXPECT_EQ(Find("Slots/00/Child/Button/Price")->LocalPosition().x, 0) << "there is no icon beside it";

  Show("Today's basket");
  Pass(1);
  EXPECT_EQ(TextOf("Slots/00/Child/Text"), "0/1");
  Touch("Slots/00/Child/Button");
  WaitForAnswer("SpecialItemEventBuyReq", 3);
  Pass(1);
  EXPECT_EQ(TextOf("Slots/00/Child/Text"), "1/1");
  Picture("store-basket");

  Show("The painter's chest");
  Pass(2);
  Picture("store-chest");
  // The purchase asks for its limit first. With that answer 3 seconds late, another event is on
  // view when the order goes out, and it still has to count for the chest: 1/3.
  servers->Misbehave("PurchaseLimitReq", {.Delay = 3});
  Touch("LuxuryItemEvent/Button");
  Show("The pedlar's bag");
  WaitForAnswer("SpecialItemEventBuyReq", 4);
  Show("The painter's chest");
  Pass(1);
  EXPECT_TRUE(IsWritten("1/3"));
  Show("The farmers' exchange");
  Pass(1);
  Touch("Exchange Slot: 0x0/Button");
  Pass(0.3);
  EXPECT_TRUE(IsWritten("Touch again")) << "no crystals are spent";
  Touch("Exchange Slot: 0x0/Button");
  WaitForAnswer("BarnItemExchangerReq");
  Show("The pedlar's bag");
  Pass(2);
  Picture("store-bag");
  Touch("LuckyBagEvent/Button");
  WaitForAnswer("LuckyBagEventBuyReq");
  WaitFor("LuckyBag Effect Widget");
  Pass(1);
  ExpectSameAfterSignIn();
}

TEST_F(EventPage, TheFinestPacksComeAgainWithTheDayAndTheMonth) {
  situation = "Village";
  Enter(R"({"Operators": {"Visitors": 0}})");
  const char *button = "LuxuryItemEvent/Button", *today = "A treat for today", *month = "The gardener's cart";
  // Opens the event and returns the text of its button, which is a price such as "6" or "Sold
  // out". The events used here share one button path, so Show has to come first.
  auto stateOf = [&](const char* title) {
    Show(title);
    Pass(2);
    return TextOf(button);
  };
  Touch("Header/Shop");
  Pass(2);
  stateOf(today);
  int crystals = Me().Money->Crystal();
  servers->Misbehave("PurchaseLimitReq", {.Delay = 4});
  Touch(button);
  Show("The pedlar's bag");
  // The answer comes after 4 seconds, when the event of the button is hidden. Crystals need a
  // second touch, which was not given, so none may be spent.
  Pass(5);
  EXPECT_EQ(Me().Money->Crystal(), crystals) << "a hidden button spends them without a question";
  int bought = 0;
  for (const char* title : {today, month}) {
    EXPECT_NE(stateOf(title), "Sold out");
    Picture("store-" + std::to_string(bought));
    int asked = servers->CountOf("SpecialItemEventBuyReq");
    // The first touch only asks and the second confirms, so two touches make one request.
    for (int touch = 0; touch < 2; touch++) {
      Touch(button);
      Pass(0.5);
    }
    WaitForAnswer("SpecialItemEventBuyReq", asked + 1);
    Pass(2);
    EXPECT_EQ(TextOf(button), "Sold out");
    bought++;
  }
  Picture("store-sold-out");
  // The days add up. One day brings back today's treat alone, and 30 more, 31 since the purchases,
  // bring back the monthly cart as well.
  for (auto [days, isMonthOver] : {std::pair(1, false), {30, true}}) {
    Skip(days * kDay);
    SignInAgain();
    WaitUntil([] { return !IsFree(); });  // the first sign-in of a day opens a screen by itself
    Pass(1);
    PressBack();
    Touch("Header/Shop");
    Pass(2);
    EXPECT_EQ(stateOf(today), "6");
    EXPECT_EQ(stateOf(month), isMonthOver ? "20" : "Sold out");
  }
}

TEST_F(EventPage, AnEmptyPurseLeadsToWhatIsMissing) {
  Enter(R"({"Player": {"AvatarMoney": {"Coin": 0, "Heart": 0, "Crystal": 0, "FreeCrystal": 0, "PayCrystal": 0},
                       "AvatarLevelChanceShop": {"SaleItemRef": 601, "ExpireAt": "now+01:00:00"}}})");
  Touch("Header/Shop");
  Pass(2);
  Show("From the carpenter's cellar");
  Pass(2);
  for (int touch = 0; touch < 2; touch++) Touch("Slots/00/Child/Button");
  WaitUntil([] { return IsWritten("You need more crystals."); });  // the servers count them for packs
  Picture("store-without-crystals");

  Pass(1);
  Touch("Header/Shop");
  Pass(2);
  Show("The pedlar's bag");
  Pass(1);
  Touch("LuckyBagEvent/Button");
  WaitFor("EAGWayContentWidget");
  Pass(1);
  // The place is kept because the first tap may already close the list, and another search for the
  // button could then fail.
  engine::Vector2 toAdverts = PointOf(Find("EAGWayContentWidget/WayTitle2/Go"));
  for (int touch = 0; touch < 2; touch++) finger.Tap(toAdverts);
  Pass(1.5);
  Picture("store-adverts");
  EXPECT_EQ(TextOf("NewAllShop Widget/Title"), "For a short film");

  // The offer waits behind the store and comes up once the player goes back. Its button opens the
  // store again, and going back from there returns to the offer.
  UIManager::Instance().AddLevelChanceShopPopup();
  PressBack();
  WaitFor("LevelChanceShop Widget/Button");
  Pass(1);
  Touch("LevelChanceShop Widget/Button");
  WaitFor("NewAllShop Widget/MultiContent");
  Pass(1);
  PressBack();
  WaitFor("LevelChanceShop Widget/Button");
}

TEST_F(EventPage, TheGiftLeadsToWhatItsTabSays) {
  Enter();
  Touch("Header/PaymentFirst");
  Pass(2);
  Picture("store-first-payment");
  EXPECT_EQ(Marked(), "The first time");
  EXPECT_TRUE(Find("EventView/PaymentFirstEvent"));
  EXPECT_FALSE(Find("Categories/2") || Find("Categories/4")) << "the tabs would not list what is there";
}

TEST_F(EventPage, APackWithoutALimitShowsNoCount) {
  // A limit of -1 means none, so the label stays empty instead of counting towards it.
  Enter(R"({"Events": {"SpecialItemEventList": {"SpecialItemEventRef=1": {
      "SlotList": {"SaleItemRef=501": {"PurchaseCount": -1}}}}}})");
  Touch("Header/Shop");
  Pass(2);
  Show("From the carpenter's cellar");
  Pass(1);
  EXPECT_EQ(TextOf("Slots/00/Child/Text"), "");
}

TEST_F(EventPage, OfAnotherCategoryTheFirstIsShownWhileTheTabsStay) {
  Enter(R"({"Events": {"PaymentFirstEvent": {"EventCategory": 4}}})");
  Touch("Header/Shop");
  Pass(2);
  Touch("Categories/4/Off");
  Pass(1);
  EXPECT_TRUE(Find("EventView/PaymentFirstEvent"));
  Touch("LeftConTap/Slots/1");
  Touch("LeftConTap/Slots/0");
  Pass(1);
  EXPECT_TRUE(Find("EventView/PaymentFirstEvent"));
  // The tab list still marks its first event though another one is on view, so touching a tab that
  // is already on has to change the view.
  Touch("TabList/Tabs/00/On");
  EXPECT_TRUE(Find("EventView/Attendance"));
}

TEST_F(EventPage, APackForRealMoneyCannotBeBought) {
  Enter(R"({"Events": {"SaleItemList": {"ID=501": {"Payment": 2003, "CostCrystal": 0}}}})");
  Touch("Header/Shop");
  Pass(2);
  Show("From the carpenter's cellar");
  Pass(2);
  EXPECT_FALSE(IsOn("Slots/00/Child/Button"));
  EXPECT_TRUE(IsOn("Slots/01/Child/Button"));
  Picture("store-real-money");
}

// A pack that was paid for gives three rewards, one an hour.
class PaidRewards : public PlayedEvents {
 protected:
  // Delivers the pack, takes it out of the box of deliveries and opens the store.
  void EnterWithPack(const std::string& saleEndAt) {
    // The raw strings close around saleEndAt, so it has to be a plain time without quotes. A
    // CoolTime of 60 is one hour, and 3 turns of 5 hearts make 15 in all.
    Enter(R"({"Events": {"PeriodItemEventList": [{"PeriodItemEventRef": 521, "CoolTime": 60, "TurnQty": 3, "Heart": 5,
        "StartAt": "today", "EndAt": "today+35.00:00:00", "EventCategory": 1, "EventSort": 6, "SaleEndAt": ")" +
          saleEndAt + R"("}]}})");
    servers->Deliver(521);
    WaitFor("StockBoxWidget");
    Pass(1);
    PressBack();
    Pass(1);
    Touch("Header/Shop");
    Pass(2);
    EXPECT_TRUE(Find("PeriodItemEvent/BillingBox"));
    Picture("delivered");
    PressBack();
    Pass(1);
    Touch("BillingBox");
    Touch("Rows/collect");
    WaitForAnswer("BillingCollectReq");
    Pass(3);
    PressBack();
    Pass(1);
    Touch("Header/Shop");
    Pass(2);
  }
  // Collects what is due and returns by how much the hearts grew. The pack has to be on view with
  // its button on. Hearts and answers are read before the touch, so a test can call this several
  // times.
  int CollectHearts() {
    int hearts = Me().Money->Heart(), answers = servers->CountOf("PeriodItemEventRewardCollectReq");
    EXPECT_TRUE(IsOn("PeriodItemEvent/Reward/Button"));
    Touch("PeriodItemEvent/Reward/Button");
    WaitForAnswer("PeriodItemEventRewardCollectReq", answers + 1);
    Pass(3);
    return Me().Money->Heart() - hearts;
  }
};

TEST_F(PaidRewards, ComeToTheLastAlsoWhenTheStoreIsOpenedAnew) {
  // The sale ends after 30 minutes, between the first turn and the second an hour later. The turns
  // that were paid for must go on all the same.
  EnterWithPack("now+00:30:00");
  Picture("turn");
  for (int turn = 1; turn <= 3; turn++) {
    EXPECT_EQ(CollectHearts(), 5) << turn;
    EXPECT_FALSE(IsOn("PeriodItemEvent/Reward/Button"));
    Picture("turn-" + std::to_string(turn));
    if (turn == 3) break;
    PressBack();
    Skip(3600);
    Touch("Header/Shop");
    Pass(2);
  }
}

TEST_F(PaidRewards, ComeBeforeTheNextSale) {
  EnterWithPack("now+1.00:00:00");
  EXPECT_EQ(CollectHearts(), 5);
  // Three hours cover three cool times, but only two of the three turns are left, so 2 x 5 = 10
  // hearts come at once. The store stays open and has to follow the time by itself.
  Skip(3 * 3600);
  Pass(2);
  EXPECT_TRUE(Find("PeriodItemEvent/Reward"));
  Picture("paid-before-sale");
  EXPECT_EQ(CollectHearts(), 10) << "two turns";
  EXPECT_FALSE(Find("PeriodItemEvent/Reward"));
}

TEST_F(EventPage, ABannerAndAnExplanationLeadBackToTheirPack) {
  Enter();
  NewAllShopWidget::Open(NewAllShopWidget::kEventPage,
                         [](NewAllShopWidget& shop) { shop.GetEventPage()->openType = "GoldenSeedPack"; });
  Pass(2);
  EXPECT_EQ(Marked(), "Golden seeds");
  Picture("golden-seeds");
  Touch("Child/Information");
  WaitFor("WeatherHarvestMeterWidget");
  Pass(2);
  Picture("golden-seeds-explained");
  PressBack();
  Pass(2);
  ASSERT_TRUE(Find("TabList/Tabs"));
  EXPECT_EQ(Marked(), "Golden seeds");
  Show("Good morning!");
  Pass(1);
  EXPECT_FALSE(Find("Child/Information"));
}

TEST_F(EventPage, ALatePictureStaysWithItsEvent) {
  Enter(R"({"Events": {"SpecialItemEventList": {"SpecialItemEventRef=1": {"ImageUrl": "banners/harvest.png"}},
                       "DailyItemEventList": {"DailyItemEventRef=1": {"ImageUrl": null}}}})");
  Touch("Header/Shop");
  Pass(2);
  servers->Misbehave("picture", {.Delay = 8});
  Show("From the carpenter's cellar");
  Pass(0.5);
  EXPECT_TRUE(Find("WaitPanel/Sprite"));
  Touch("TabList/Tabs/04/Off");
  Pass(0.5);
  EXPECT_FALSE(Find("WaitPanel/Sprite"));
  Show("From the carpenter's cellar");
  Pass(4);
  EXPECT_FALSE(Find("WaitPanel/Sprite")) << "the packs can be bought without the picture";
  Touch("TabList/Tabs/04/Off");
  // About 5 seconds have passed since the picture was asked for, and 5 more go beyond its delay of
  // 8. So it arrives while another event is on view, whose banner is the same widget and must stay
  // empty.
  Pass(5);
  auto* banner = Find("MySpecialEventTest/ScrollView/Desc/Image")->GetComponent<engine::TextureWidget>();
  EXPECT_FALSE(std::shared_ptr<engine::Texture>(banner->texture));
  Show("From the carpenter's cellar");
  // Too short to fetch the picture again with its delay, so it must have been kept for its event.
  Pass(0.2);
  EXPECT_TRUE(std::shared_ptr<engine::Texture>(banner->texture));
}

TEST_F(EventPage, AsksForPurchasesWhenADayAndAMonthAreOver) {
  constexpr const char *kDaily = "DailyItemEventQueryReq", *kMonthly = "MonthItemEventQueryReq";
  Enter(R"({"Events": {"AvatarMonthItemEventList": [
      {"MonthItemEventRef": 1, "SlotList": [{"SaleItemRef": 561, "Slot": 1, "BuyCount": 1, "BuyDate": "now-29.23:59:00"}]}]}})");
  Touch("Header/Shop");
  Pass(1);
  EXPECT_EQ(servers->CountOf(kDaily), 1);
  Touch("LeftConTap/Slots/1");
  Touch("LeftConTap/Slots/0");
  Pass(0.2);
  Show("Today's basket");
  Pass(3);
  int daily = servers->CountOf(kDaily);
  // Play begins about noon, so half a day and one second go past midnight. The 8 seconds that
  // follow would reveal a second request.
  Skip(kDay / 2 + 1);
  Pass(8);
  EXPECT_EQ(servers->CountOf(kDaily), daily + 1);

  int monthly = servers->CountOf(kMonthly);
  // At the start the purchase was one minute short of 30 days old, so its month is over by now.
  // Ten seconds on view must bring one query, not one with each refresh.
  Show("For the whole month");
  Pass(10);
  EXPECT_EQ(servers->CountOf(kMonthly), monthly + 1) << "once for that purchase";
  EXPECT_EQ(TextOf("Slots/00/Child/Text"), "0/1");

  servers->Deliver(561);
  WaitForAnswer(kMonthly, monthly + 2);
}

TEST_F(EventPage, GoodsAreExchangedForCoinsOfTheirOwn) {
  situation = "Village";
  Enter(R"({"Operators": {"Visitors": 0}})");
  Touch("Header/Shop");
  Pass(2);
  Show("The farmers' exchange");
  WaitFor("Exchanger/Coins");
  Pass(0.5);
  Picture("exchange");
  EXPECT_EQ(TextOf("Exchanger/Coins/Value"), "12");
  // Goods that the delivery contest asks for cannot be bought here, because the player has to make them.
  auto offers = Find("Exchanger/Rows")->Children();
  EXPECT_FALSE(offers.at(4)->At<TButtonEnabler>("Button")->enableButton);
  // The first tap asks and the second confirms. The offer costs 4 coins, so 12 become 8.
  for (int touch = 0; touch < 2; touch++) {
    Tap(offers.at(0)->At("Button"));
    Pass(0.5);
  }
  WaitForAnswer("BarnItemExchangerReq");
  Pass(1);
  EXPECT_EQ(TextOf("Exchanger/Coins/Value"), "8");
  Touch("Exchanger/Help");
  WaitFor("ElPayDescWidget/Paid");
  Pass(1);
  Picture("exchange-coins");
}

}  // namespace
