/*
 * Plays the limited offers of the shop: how they come up, what they cost and give, and when they
 * close or stay away. The tests enter with a patched player, reach an offer through its banner, a
 * new level, a new day or repeated looks at a barn upgrade, and compare the player's money and
 * goods before and after. Request counts show whether the client or the servers made a decision.
 * Offers appear after a delay, so a test that expects none has to let enough time pass first.
 */
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/LevelRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/shop/LevelChanceShopWidget.h"
#include "game/ui/screens/storage/StorageWidget.h"
#include "schema/wire/AvatarBag.h"
#include "tests/support/game/PlayedTown.h"

namespace {

class Offers : public PlayedTown {
 protected:
  // The empty event list leaves the first banner to the offer, which the tests touch as
  // "EventBanner Widget/0". Both offers last 20 minutes, far longer than a test plays, so they do
  // not run out by themselves.
  static constexpr const char* kPatch = R"({"Events": {"LimitedItemEventList": []}, "Player": {
      "AvatarChanceShopList": {"+": [{"SaleItemRef": 1, "ExpireAt": "now+00:20:00"}]},
      "AvatarLevelChanceShop": {"SaleItemRef": 601, "ExpireAt": "now+00:20:00"}}})";

  static constexpr double kDay = 24 * 60 * 60;

  // Goes as far as the price of the upgrade and back without buying. The two presses of the back
  // button leave the upgrade view and then the storage, so the next look starts from the town
  // again.
  void LookAtALargerBarn() {
    UIManager::Instance().ChangeToGUIView(StorageWidget::kID, GUIViewOption::Default);
    Touch("Tabs/1");
    Touch("BtnPanel/Expand");
    WaitFor("UpgradeView/CrystalBtn");
    Pass(1);
    PressBack();
    Pass(1);
    PressBack();
    Pass(1);
  }
  void OpenLevelOffer(std::int32_t saleItem) {
    // The lambda copies saleItem, so it stays valid even if the widget is set up after this method
    // has returned.
    UIManager::Instance().ChangeToGUIView<LevelChanceShopWidget>(LevelChanceShopWidget::kID, GUIViewOption::Default,
                                                                 [=](auto& shop) { shop.chanceShopRef = saleItem; });
  }
};

TEST_F(Offers, AreBoughtOnceAndAreGone) {
  Enter(kPatch);
  Pass(1);
  Touch("EventBanner Widget/0");
  WaitFor("ChanceShop Widget/Button");
  Pass(1);
  Picture("offer");
  EXPECT_EQ(TextOf("ChanceShop Widget/Button"), "15");
  int coins = Me().Money->Coin(), hearts = Me().Money->Heart(), crystals = Me().Money->Crystal();
  Touch("ChanceShop Widget/Button");
  // The second touch comes before the answer to the first. It must not buy again, which the
  // request count of 1 and the single price of 15 crystals below confirm.
  Touch("ChanceShop Widget/Button");
  WaitForAnswer("ChanceShopBuyReq");
  Pass(1);
  EXPECT_EQ(servers->CountOf("ChanceShopBuyReq"), 1);
  EXPECT_EQ(Me().Money->Crystal(), crystals - 15);
  EXPECT_EQ(Me().Money->Heart(), hearts + 10);
  EXPECT_EQ(Me().Money->Coin(), coins + 500);
  EXPECT_FALSE(Find("ChanceShop Widget"));
  EXPECT_FALSE(Find("EventBanner Widget/0"));

  // For an offer that comes with a level, the client itself checks whether the player has enough crystals.
  OpenLevelOffer(601);
  WaitFor("LevelChanceShop Widget/Button");
  Pass(1);
  Picture("offer-for-level");
  // Three crystals are too few for this offer, so the touch has to lead to the crystal shop
  // without any LevelChanceShopBuyReq being sent.
  Me().Money->SetFreeCrystal(3);
  Touch("LevelChanceShop Widget/Button");
  WaitFor("NewAllShop Widget");
  EXPECT_EQ(servers->CountOf("LevelChanceShopBuyReq"), 0);
}

TEST_F(Offers, ComeUpAfterTheCalendarOnEverySecondDay) {
  Enter(R"({"Events": {"LimitedItemEventList": []}})");
  // An offer that came up by itself would take the interface out of its basic state. Twenty
  // seconds give it time to do so.
  auto expectNothing = [&](const char* when) {
    Pass(20);
    EXPECT_TRUE(UIManager::Instance().IsBasicState()) << when;
  };
  // The calendar covers the town at the first sign-in of a day and has to be closed before an
  // offer can follow.
  auto beginDay = [&] {
    Skip(kDay);
    SignInAgain();
    WaitFor("Login Event Widget/EventView");
    Pass(1);
    PressBack();
  };
  expectNothing("on the first evening there is enough to look at");
  beginDay();
  expectNothing("the second day");
  beginDay();
  // This is the third day. Days one, two and four stay quiet and days three and five bring an
  // offer, which makes the two ChanceShopOpenReq counted at the end.
  WaitFor("ChanceShop Widget/Button");
  Pass(1);
  Picture("offer-at-sign-in");
  int coins = Me().Money->Coin(), jars = Me().Ticket->GetCount(3002);
  Touch("ChanceShop Widget/Button");
  WaitForAnswer("ChanceShopBuyReq");
  Pass(3);
  EXPECT_EQ(Me().Money->Coin(), coins - 240);
  EXPECT_EQ(Me().Ticket->GetCount(3002), jars + 5);
  // Signing in again on the day of a purchase must not bring up a second offer.
  ExpectSameAfterSignIn();
  expectNothing("the same day");
  beginDay();
  expectNothing("the fourth day");
  beginDay();
  WaitFor("ChanceShop Widget/Button");
  EXPECT_EQ(servers->CountOf("ChanceShopOpenReq"), 2);
}

// A player who looks at the price of a larger barn several times is offered the goods that are missing for it.
TEST_F(Offers, ComeUpAfterAFewLooksAtWhatTheyHelpWith) {
  Enter(R"({"Events": {"LimitedItemEventList": []}, "Player": {"Barn": {"BarnCapacity": 30}}})");
  // The check comes before the look, so it runs after zero, one and two looks and finds no offer.
  // The third look is the one that brings it.
  for (int look = 1; look <= 3; look++) {
    Pass(15);
    EXPECT_FALSE(Find("ChanceShop Widget"));
    LookAtALargerBarn();
  }
  WaitFor("ChanceShop Widget/Button");
  Pass(1);
  Picture("offer-for-barn");
  int planks = Me().GetStuffCount(55002), coins = Me().Money->Coin();
  Touch("ChanceShop Widget/Button");
  WaitForAnswer("ChanceShopBuyReq");
  Pass(3);
  EXPECT_EQ(Me().GetStuffCount(55002), planks + 6) << "also into a full barn";
  EXPECT_EQ(Me().Money->Coin(), coins - 500);
}

TEST_F(Offers, LeaveNewcomersAlone) {
  Enter(R"({"Player": {"AvatarLevel": {"Level": 5, "RewardLevel": 5}}})");
  // Four looks are one more than the three that bring the offer to a player of a higher level, so
  // the low level must be what holds it back.
  for (int look = 1; look <= 4; look++) LookAtALargerBarn();
  for (int day = 1; day <= 3; day++) {
    Pass(20);
    EXPECT_TRUE(UIManager::Instance().IsBasicState()) << "day " << day;
    Skip(kDay);
    SignInAgain();
  }
  EXPECT_EQ(servers->CountOf("ChanceShopOpenReq"), 0);
}

// For an ordinary offer, the servers check whether the player has enough crystals.
TEST_F(Offers, TellWhoHasTooFewCrystals) {
  // All three crystal fields are set to zero, so neither free nor paid crystals can cover the
  // price.
  Enter(R"({"Events": {"LimitedItemEventList": []}, "Player": {
      "AvatarMoney": {"Crystal": 0, "FreeCrystal": 0, "PayCrystal": 0},
      "AvatarChanceShopList": {"+": [{"SaleItemRef": 1, "ExpireAt": "now+00:20:00"}]}}})");
  Pass(1);
  Touch("EventBanner Widget/0");
  WaitFor("ChanceShop Widget/Button");
  Pass(1);
  for (int touch = 0; touch < 2; touch++) Touch("ChanceShop Widget/Button");
  WaitUntil([] { return IsWritten("You need more crystals."); });
}

TEST_F(Offers, CloseBeforeTheirEndAndWhenThereIsNothingToSell) {
  Enter(kPatch);
  Pass(1);
  OpenLevelOffer(601);
  WaitFor("LevelChanceShop Widget/Button");
  Pass(1);
  // The screen closes a little before the end, so that nobody buys at the last moment. With 4.5
  // seconds left, it is still open after 1.2 seconds and already closed after 4.2, which is 0.3
  // seconds early.
  Me().AvatarLevelChanceShop->SetExpireAt(ServerNow().AddSeconds(4.5));  // the open screen follows the new end
  Pass(1.2);
  EXPECT_TRUE(Find("LevelChanceShop Widget"));
  Pass(3);
  EXPECT_FALSE(Find("LevelChanceShop Widget"));

  // An offer without an end stays.
  Me().AvatarLevelChanceShop->SetExpireAt({});
  OpenLevelOffer(601);
  Pass(5);
  EXPECT_TRUE(Find("LevelChanceShop Widget/Button"));
  EXPECT_FALSE(Find("LevelChanceShop Widget/Time"));
  PressBack();
  Pass(1);

  // With no offer in the player's data, neither the item used above nor 77777 may keep the screen
  // open, and the interface must not get stuck in an empty view.
  for (std::int32_t saleItem : {601, 77777}) {
    Me().AvatarLevelChanceShop = nullptr;
    OpenLevelOffer(saleItem);
    Pass(2);
    EXPECT_FALSE(Find("LevelChanceShop Widget")) << saleItem;
    EXPECT_TRUE(UIManager::Instance().IsBasicState()) << saleItem;
  }
}

TEST_F(Offers, ComeUpWithANewLevel) {
  // RewardLevel is one behind Level, so the reward for going from 19 to 20 is still to be
  // collected.
  Enter(R"({"Player": {"AvatarLevel": {"Level": 20, "RewardLevel": 19}}})");
  Pass(1);
  NetworkHelper::SendLevelRewardCollect(19, 20);
  WaitForAnswer("LevelRewardCollectReq");
  // The level-up screen may stand before the offer, and when it shows is not fixed. The loop looks
  // once a second, closes it when it is there, and gives up after 20 seconds so that the check
  // below fails instead of hanging.
  for (int seconds = 0; seconds < 20 && !Find("LevelChanceShop Widget/Button"); seconds++) {
    Pass(1);
    if (Find("Level Up Widget")) PressBack();
  }
  EXPECT_TRUE(Find("LevelChanceShop Widget/Button"));
  Picture("offer-for-new-level");
}

}  // namespace
