/*
 * Plays through the shop screens the way a player does and checks what each purchase does to the
 * player's data. A test signs in with chosen amounts, walks to a shelf, notes a balance, buys,
 * waits for the servers' answer and then compares. The servers can be told to answer late, which
 * lets a test look at the screen while a request is still open. Parts that belong to other screens
 * are placed by hand and removed again by the test.
 */
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "game/core/SceneTransitions.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/foundation/ServerTime.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/shared/AdvertOffer.h"
#include "game/ui/screens/shop/CoinDescWidgets.h"
#include "game/ui/screens/shop/MultiShopWidget.h"
#include "game/ui/screens/shop/NewAllShopWidget.h"
#include "game/ui/screens/shop/TSaleItemButton.h"
#include "schema/design/Billing.h"
#include "schema/wire/Advert.h"
#include "schema/wire/Billing.h"
#include "schema/wire/Common.h"
#include "schema/wire/CurrencyShop.h"
#include "tests/support/game/PlayedTown.h"

namespace {

class Store : public PlayedTown {
 protected:
  static constexpr const char* kStore = "NewAllShop Widget";

  // Can be called again in the same test to change shelves: the header is touched only while the
  // shop is not up. The touch on the left-hand slot leads back from the adverts, which sit behind
  // slot 2.
  void OpenShop(const std::string& tab) {
    if (!Find(kStore)) Touch("Header/Shop");
    Touch("LeftConTap/Slots/1");
    Touch("Tabs/Grid/" + tab);
    Pass(0.6);
  }

  // Reads the button's state without pressing it, so it also suits wares that cost real money.
  bool IsOn(const std::string& button) { return WaitFor(button)->GetComponent<TButtonEnabler>()->enableButton; }

  // Shows the template `name` in the middle of the screen. In the game it is part of another screen.
  engine::SceneObject* Place(const char* name) {
    // The copy hangs on the central anchor of the front panel and stays there until the caller
    // destroys it.
    auto original = engine::Resources::Load<engine::Template>(name);
    auto* anchor = WidgetManager::Instance().GetAnchor(0, PanelType::Front, WidgetAnchor::Center);
    return engine::SceneObject::Instantiate(original->Root(), anchor);
  }
};

TEST_F(Store, SellsWhatItsShelvesShow) {
  Enter(R"({"Player": {"AvatarMoney": {"Crystal": 90, "FreeCrystal": 90}}})");
  Touch("Header/Shop");
  Pass(1);
  EXPECT_EQ(TextOf("NewAllShop Widget/Title"), "Shop");
  Picture("events");
  OpenShop("02");
  Picture("crystals");
  EXPECT_FALSE(IsOn("List/Slots/1/Button")) << "for real money";
  EXPECT_EQ(TextOf("MultiContent/FameBuff/Label"), "+1%") << "as the player's fame has it";

  // Noted before anything is bought, because the checks below compare against these balances and
  // not against fixed numbers.
  int crystals = Me().Money->Crystal(), hearts = Me().Money->Heart();
  OpenShop("03");
  Picture("hearts");
  Spend("List/Slots/2/Button");
  WaitForAnswer("HeartBuyReq");
  EXPECT_EQ(Me().Money->Heart(), hearts + 45);
  // Lowers the variable as well, so that the next line compares the number on the screen with the
  // new balance: from 90 crystals, both have to come to 80.
  EXPECT_EQ(Me().Money->Crystal(), crystals -= 10);
  EXPECT_EQ(TextOf("Money/Value"), std::to_string(crystals));

  int tickets = Me().Ticket->GetCount(105);
  OpenShop("08");
  Picture("tickets");
  Spend("List/Slots/1/Button");
  WaitForAnswer("TicketShopItemBuyReq");
  Pass(0.3);
  EXPECT_FALSE(Find("Network Alert Widget/Collider")) << "the purchase is over";
  EXPECT_EQ(Me().Ticket->GetCount(105), tickets + 5);
  OpenShop("10");
  Picture("tickets-for-tickets");
  int seeds = Me().GetStuffCount(50102);
  Spend("List/Slots/3/Button");
  // The count covers the whole test. The purchase on shelf 08 was the first request of this name,
  // so waiting for one answer would end at once.
  WaitForAnswer("TicketShopItemBuyReq", 2);
  Pass(0.3);
  EXPECT_EQ(Me().GetStuffCount(50102), seeds + 1) << "of gold";

  OpenShop("12");
  Picture("goods-of-the-day");
  Spend("List/Slots/1/Button");
  WaitForAnswer("CurrencyShopBuyReq");
  EXPECT_EQ(Me().currencyShopInfo->CurrencyShopStuff().size(), 2u);
  EXPECT_FALSE(Find("List/Slots/3"));
  // Has to be set before the refresh is asked for. While the answer is held back for 2 seconds,
  // the old goods are still on the shelf and the screen must stay covered.
  servers->Misbehave("CurrencyShopRefreshReq", {.Delay = 2});
  Touch("RefreshBtn");
  Pass(0.6);
  Touch("B2/Yes");
  WaitForAnswer("CurrencyShopRefreshReq");
  EXPECT_TRUE(Find("Network Alert Widget/Collider")) << "something else than what is seen would be bought";
  // Longer than the delay, so the new goods have arrived: slot 6 is filled, where slot 3 was empty
  // before.
  Pass(3);
  EXPECT_EQ(TextOf("RefreshBtn/Label"), "2/3");
  EXPECT_TRUE(Find("List/Slots/6"));

  OpenShop("13");
  Picture("clothes");
  Spend("SkinList/Slots/1/Button");
  WaitForAnswer("EquipmentFragmentBuyReq");
  Touch("MultiContent/Help");
  Pass(1);
  Picture("crystals-explained");
  // The explanation lies over the shop, so it takes two steps back to leave both.
  PressBack();
  Pass(1);
  PressBack();
  Pass(1);
  EXPECT_FALSE(Find(kStore));
  ExpectSameAfterSignIn();
}

// The first touch on a ware only asks for a yes. That question must not carry over to a ware on
// another shelf, where a single touch again has to ask and not buy.
TEST_F(Store, AYesToOneWareBuysNoOther) {
  Enter();
  OpenShop("03");
  Touch("List/Slots/1/Button");
  // Not a tap on the screen: this reports a change of the money while its amounts stay the same.
  // The open question has to survive it.
  Me().Money->ChangedAt.Touch();
  Pass(0.1);
  EXPECT_TRUE(Find("CrystalUseConfirm Widget"));
  OpenShop("08");
  EXPECT_FALSE(Find("CrystalUseConfirm Widget"));
  Touch("List/Slots/1/Button");
  Pass(1);
  EXPECT_EQ(servers->CountOf("TicketShopItemBuyReq"), 0);
}

TEST_F(Store, AFilmIsPaidForAndHasToCoolDown) {
  // One crystal short of the price of 5. The advert below pays 2, and 4 + 2 = 6 is enough, so the
  // same price label must change its colour.
  Enter(R"({"Player": {"AvatarMoney": {"Crystal": 4, "FreeCrystal": 4, "PayCrystal": 0}}})");
  OpenShop("03");
  // Looks the label up anew at each call. Full green in its colour means that it is not red, so
  // the price can be paid.
  auto canPay = [&] {
    return WaitFor("List/Slots/1/Button/Label/Icon/Value")->GetComponent<engine::Label>()->color->g == 1;
  };
  EXPECT_FALSE(canPay()) << "the price of 5 crystals is red";
  Touch("LeftConTap/Slots/2");
  Pass(0.6);
  Picture("adverts");
  EXPECT_TRUE(Find("LeftConTap/Slots/2/New"));
  int crystals = Me().Money->Crystal();
  Touch("AdContent/List/Slots/1/AdButton");
  WaitForAnswer("AdvertRewardCollectReq");
  EXPECT_EQ(Me().Money->Crystal(), crystals + 2);
  Pass(1);
  Picture("adverts-cooling-down");
  EXPECT_FALSE(IsOn("AdContent/List/Slots/1/AdButton"));
  EXPECT_TRUE(Find("AdContent/Interval"));
  Touch("LeftConTap/Slots/1");
  EXPECT_TRUE(canPay());
  Touch("LeftConTap/Slots/2");
  // Moves past the hour of cooling down while the adverts are on the screen, so the button has to
  // come back without the screen being opened again.
  Skip(3600);
  Pass(2);
  EXPECT_TRUE(IsOn("AdContent/List/Slots/1/AdButton"));
  EXPECT_FALSE(Find("AdContent/Interval"));
}

TEST_F(Store, AFilmIsCountedByTheServersDay) {
  Enter();
  auto last = std::make_shared<Kivra::Advert>();
  last->SetAdvertRef(8);  // this advert can be watched again after an hour, and three times a day
  // The list shares this record with the test, so each case below changes it in place. Advert 9
  // has no record at all, which the last check relies on.
  Me().LastAdverts = {last};
  engine::DateTime today = ServerNow().Date();
  // The advert was last watched one hour before `readyAt`. Ready at 11:00 means watched at 10:00
  // today, so three views use up the day. Ready at 00:30 means watched at 23:30 yesterday, so the
  // three views no longer count. The cases for 11:00 and 13:00 need a server clock between those
  // two times.
  struct {
    int seen;
    engine::DateTime readyAt;
    bool hasCooledDown, isAllowedToday;
  } cases[] = {{2, today.AddHours(11), true, true},
               {2, today.AddHours(13), false, true},
               {3, today.AddHours(11), true, false},
               {3, today.AddMinutes(30), true, true}};  // the advert was last watched yesterday
  for (auto& c : cases) {
    last->SetFrequency(c.seen);
    last->SetWillAdvertRewardAt(c.readyAt);
    EXPECT_EQ(AdvertOffer(8).HasCooledDown(), c.hasCooledDown);
    EXPECT_EQ(AdvertOffer(8).IsAllowedToday(), c.isAllowedToday);
  }
  // Has to follow the loop, since it uses the record as the last case left it: three views, but
  // from yesterday, so none count today.
  EXPECT_TRUE(AdvertOffer(8).CountText().ends_with(" 0/3")) << AdvertOffer(8).CountText();
  EXPECT_TRUE(AdvertOffer(9).IsReady()) << "never seen";
}

TEST_F(Store, APurchaseOutlivesTheScreenThatAsked) {
  Enter();
  OpenShop("03");
  int hearts = Me().Money->Heart();
  // Holds the answer back so that the player can leave the shop before it comes. The hearts must
  // be credited although the screen that asked for them is gone.
  servers->Misbehave("HeartBuyReq", {.Delay = 2});
  Spend("List/Slots/1/Button");
  Pass(0.3);
  PressBack();
  Pass(1);
  EXPECT_FALSE(Find(kStore));
  Pass(3);
  EXPECT_EQ(Me().Money->Heart(), hearts + 20);
  OpenShop("03");
  EXPECT_TRUE(Find(kStore)) << "nothing covers the screen any more";
}

TEST_F(Store, OpensWhereSomethingIsMissing) {
  Enter(R"({"Player": {"AvatarMoney": {"Heart": 1, "FreeCrystal": 2, "PayCrystal": 0, "Crystal": 2}}})");
  Touch("Heart/Add");
  Pass(1);
  // No shelf was chosen by the test: the plus sign beside the hearts leads straight to them.
  EXPECT_EQ(TextOf("List/Slots/1/Name"), "Hearts 20");
  EXPECT_EQ(TextOf(std::string(kStore) + "/Title"), "Coins and more");
  // If the player has too few crystals, the first touch leads to where crystals are sold.
  Touch("List/Slots/1/Button");
  Pass(1);
  EXPECT_EQ(TextOf("List/Slots/1/Name"), "Crystals 50");
  PressBack();
  Pass(1);

  auto* made = Place("UI/Shop/RouletteCoinSlot");
  auto* button = made->GetComponentInChildren<TSaleItemButton>(true);
  int bought = 0;
  // Counts how often the button lets a purchase through, which is not the same as how often it is
  // touched.
  button->onClick.Add([&] { bought++; });
  auto offer = std::make_shared<Kivra::SaleItem>();
  offer->SetID(1);
  // More than the single heart the player owns. The button still asks for the purchase limit, but
  // then leads to the hearts for sale instead of calling `onClick`.
  offer->SetCostHeart(5);
  button->SetView(offer);
  Pass(0.5);
  Picture("price");
  Touch("Coin Pack/Button");
  WaitForAnswer("PurchaseLimitReq");
  Pass(1);
  EXPECT_EQ(bought, 0);
  EXPECT_EQ(TextOf("List/Slots/1/Name"), "Hearts 20");
  PressBack();
  Pass(1);
  offer->SetCostHeart(1);
  // The offer is the same object with a new price, so it is handed over again for the button to
  // take in the change.
  button->SetView(offer);
  // No frame passes between these clicks. Together they may add one request, which makes two in
  // the whole test, and one purchase.
  for (int touch = 0; touch < 3; touch++) button->OnClick();
  WaitForAnswer("PurchaseLimitReq", 2);
  Pass(0.5);
  EXPECT_EQ(servers->CountOf("PurchaseLimitReq"), 2);
  EXPECT_EQ(bought, 1);
  button->SetView(nullptr);
  EXPECT_EQ(TextOf("Coin Pack/Button/Price"), "Sold out");
  made->Destroy();
}

TEST_F(Store, ShowsAVisitorWhatTheyCanBuy) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  WaitForAnswer("TownLoadFinishedReq", 2);
  Touch("Header/PaymentFirst");
  Touch("LeftConTap/Slots/1");
  Pass(0.6);
  Picture("on-a-visit");
  // The test touches no tab itself, because it checks which one the shop picks during a visit.
  // `OpenShop` would choose one and hide that.
  EXPECT_TRUE(Find("Tabs/Grid/04/On"));
  EXPECT_TRUE(IsOn("List/Slots/1/Button"));
}

TEST_F(Store, CoinsAreExchangedAndExplained) {
  Enter(R"({"Player": {"TicketList": {"+": [
      {"TicketRef": 30000, "Count": 8, "CreatedAt": "2025-12-01"},
      {"TicketRef": 20000, "Count": 5, "CreatedAt": "2025-12-01"}, {"TicketRef": 20001, "Count": 2}]}}})");
  auto* exchange = Place("UI/Shop/BarnItemExchanger");
  Pass(0.5);
  Picture("exchange");
  EXPECT_EQ(TextOf("Barn Item Exchanger/Coins/Value"), "8");
  auto* offer = Find("Barn Item Exchanger/Rows")->Children().front();
  std::int64_t had = Me().GetStuffCount(54002);
  // It takes two taps to make one exchange: one item more, and 8 - 4 = 4 coins left.
  for (int touch = 0; touch < 2; touch++) {
    Tap(offer->At("Button"));
    Pass(0.5);
  }
  WaitForAnswer("BarnItemExchangerReq");
  Pass(1);
  EXPECT_EQ(Me().GetStuffCount(54002), had + 1);
  EXPECT_EQ(TextOf("Barn Item Exchanger/Coins/Value"), "4");
  exchange->DestroyNow();

  WidgetManager::Instance().Show(ElPayDescWidget::kID);
  Pass(1);
  Picture("exchange-coins");
  // The 4 coins left over from the exchange, with a date 180 days after the 2025-12-01 given
  // above.
  EXPECT_TRUE(IsWritten("2026/05/30: 4"));
  PressBack();
  Pass(1);
  WidgetManager::Instance().Show(ShopRouletteCoinWidget::kID);
  Pass(1);
  Picture("wheel-coins");
  EXPECT_EQ(TextOf("Paid/Number"), "5");
  EXPECT_EQ(TextOf("Free/Number"), "2");
  PressBack();
  Pass(1);

  auto* packs = Place("UI/Shop/RouletteCoinShop");
  Pass(0.5);
  Picture("wheel-coin-packs");
  // Paid and free coins are added up here: 5 + 2 = 7.
  EXPECT_EQ(TextOf("Roulette Coin Shop/Coins/Value"), "7");
  EXPECT_EQ(TextOf("Packs/2/Percent"), "33%");
  EXPECT_FALSE(IsOn("Packs/2/Button")) << "for real money";
  packs->DestroyNow();

  // The shops also have a pop-up of their own.
  WidgetManager::Instance().Show(MultiShopWidget::kID);
  // Touched directly, because `OpenShop` would not find the shop's usual screen and would go
  // through the header.
  Touch("Tabs/Grid/01");
  Pass(0.5);
  Picture("shops-alone");
  EXPECT_EQ(TextOf("List/Slots/1/Name"), "Coins 300");
}

}  // namespace
