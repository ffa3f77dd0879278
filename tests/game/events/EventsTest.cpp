#include "engine/widgets/Label.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/events/LoginEventSlot.h"
#include "schema/wire/Attendance.h"
#include "game/net/requests/ChanceShopRequests.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/GoalEvent.h"
#include "tests/game/fields/PlayedFields.h"

namespace {

class Events : public PlayedFields {
 protected:
  static constexpr const char* kCentre = "Login Event Widget";
  static constexpr double kDay = 24 * 60 * 60;

  // By the HUD's button.
  void Open() {
    Touch("LoginEvent");
    WaitFor("Login Event Widget/EventView");
    Pass(1);
  }
  void Show(const std::string& title) {
    for (engine::SceneObject* tab : Find("TabList/Tabs")->Children()) {
      if (tab->At<engine::Label>("Off/Label")->text != title) continue;
      // Six can be seen at once.
      if (tab->SiblingIndex() > 6) Drag(Find("TabList/Tabs/05"), Find("TabList/Tabs/00"));
      Pass(1);
      return Touch("TabList/Tabs/" + tab->Name() + "/Off");
    }
    ADD_FAILURE() << "There is no tab " << title;
  }
  bool IsOn(const std::string& button) { return WaitFor(button)->GetComponent<TButtonEnabler>()->enableButton; }
};

TEST_F(Events, ADayIsAttendedAndAMissedOneIsMadeUpFor) {
  Enter();
  Skip(5 * kDay);
  SignInAgain();
  Open();
  Picture("month");
  EXPECT_EQ(TextOf("Desc/Count"), "3/28");
  EXPECT_FALSE(Find("Attendance/Fill"));
  Touch("Slots/03/Icon");
  WaitForAnswer("AttendanceBasicAttendReq");
  Pass(2);
  EXPECT_EQ(TextOf("Desc/Count"), "4/28");
  EXPECT_TRUE(Find("Slots/03/Check"));
  Picture("attended");

  int crystals = Me().Money->Crystal();
  EXPECT_EQ(TextOf("UnCheckDay/Count"), "1");
  Touch("Fill/Button");
  WaitForAnswer("AttendanceBasicExtraAttendReq");
  Pass(2);
  EXPECT_EQ(Me().Money->Crystal(), crystals - 5);
  EXPECT_EQ(TextOf("Desc/Count"), "5/28");
  EXPECT_FALSE(Find("Attendance/Fill"));
  Picture("made-up-for");

  Show("Lantern days");
  Pass(2);
  Picture("lantern-days");
  Touch("AttendanceEvent/Panel/Slots/02/Icon");
  WaitForAnswer("AttendanceEventAttendReq");
  Pass(2);
  EXPECT_TRUE(Find("AttendanceEvent/Panel/Slots/02/Check"));
  ExpectSameAfterSignIn();
}

TEST_F(Events, AHarvestReachesTheGoalWhichPays) {
  EnterAt({8.5f, 12.5f}, R"({
      "Town": {"FarmList": {"FarmNo=12": {"CropRef": 50001, "GrowAt": "now-00:01:00"}}},
      "Player": {"AvatarLevel": {"Level": 12, "RewardLevel": 12}},
      "Events": {"AvatarGoalAchieveEventList": {"0": {"ActionValue": 29}}}})");
  Open();
  Show("The harvest festival");
  Pass(2);
  EXPECT_EQ(TextOf("Slots/01/Child/Gage/Text"), "29 / 30");
  Picture("goal");
  PressBack();
  Pass(1);
  Tap(Soil(12));
  Pass(1.5);
  Stroke(WaitFor("FarmHarvest"), {Soil(12)});
  Lift();
  WaitForAnswer("FarmCropCollectReq");
  Pass(3);

  Open();
  Show("The harvest festival");
  Pass(1);
  EXPECT_FALSE(Find("Slots/01/Child/Gage"));
  Picture("goal-reached");
  int coins = Me().Money->Coin();
  Touch("Slots/01/Child/Button");
  WaitForAnswer("GoalAchieveEventRewardCollectReq");
  Pass(3);
  EXPECT_EQ(Me().Money->Coin(), coins + 150);
  EXPECT_FALSE(IsOn("Slots/01/Child/Button"));

  Show("The baker's pass");
  Pass(1);
  Picture("pass");
  Touch("MoneyAchieveEvent/ScrollView/Desc/Button");
  WaitForAnswer("GoalItemEventBuyReq");
  Pass(1);
  EXPECT_EQ(TextOf("ScrollView/Desc/Button/Label"), "Yours");
  Show("Crystals spent");
  Pass(1);
  EXPECT_TRUE(IsWritten("20 / 50"));
  Picture("spending");
  ExpectSameAfterSignIn();
}

TEST_F(Events, ManyChangesAreShownOnce) {
  Enter();
  Open();
  auto count = [] { return Find("Login Event Widget")->GetComponentsInChildren<engine::Component>(true).size(); };
  std::size_t before = count();
  engine::SceneObject* tab = Find("TabList/Tabs/01");
  for (int i = 0; i < 200; i++) Me().EventData->ChangedAt.Touch();
  EXPECT_EQ(Find("TabList/Tabs/01"), tab) << "not yet";
  Pass(0.2);
  EXPECT_EQ(count(), before);
}

// The store's page.

TEST_F(Events, TheStoreSellsPacksUntilTheyAreSoldOut) {
  Enter();
  Touch("Header/Shop");
  Pass(2);
  EXPECT_TRUE(IsWritten("A heart a day"));
  Picture("store");
  Show("From the carpenter's cellar");
  Pass(2);
  Picture("store-packs");
  EXPECT_EQ(TextOf("Slots/00/Child/Text"), "1/2");
  Touch("Slots/00/Child/Button");
  Touch("Slots/00/Child/Button");
  WaitForAnswer("SpecialItemEventBuyReq", 2);
  Pass(1);
  EXPECT_EQ(TextOf("Slots/00/Child/Text"), "2/2");
  EXPECT_EQ(TextOf("Slots/00/Child/Button"), "Sold out");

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
  Touch("LuxuryItemEvent/Button");
  WaitForAnswer("SpecialItemEventBuyReq", 4);
  Pass(1);
  EXPECT_TRUE(IsWritten("1/3"));
  Touch("Categories/2/Off");
  Pass(2);
  Picture("store-bag");
  Touch("LuckyBagEvent/Button");
  WaitForAnswer("LuckyBagEventBuyReq");
  Pass(1);
  Touch("Categories/4/Off");
  Pass(2);
  Picture("store-first-payment");
  ExpectSameAfterSignIn();
}

TEST_F(Events, WhatIsPaidForPaysOutToTheLastTurn) {
  Enter(R"({"Events": {"PeriodItemEventList": {"0": {"CoolTime": 60, "TurnQty": 3, "SaleEndAt": "now+00:30:00"}}}})");
  servers->Deliver(521);
  Pass(1);
  Touch("Header/Shop");
  Pass(2);
  EXPECT_TRUE(Find("PeriodItemEvent/BillingBox"));
  Picture("delivered");
  PressBack();
  Pass(1);
  NetworkHelper::SendBillingCollect(1, 521, false, {});
  WaitForAnswer("BillingCollectReq");
  Pass(3);
  Touch("Header/Shop");
  for (int turn = 1; turn <= 3; turn++) {
    Pass(2);
    EXPECT_TRUE(IsOn("PeriodItemEvent/Reward/Button")) << turn;
    if (turn == 1) Picture("turn");
    int hearts = Me().Money->Heart();
    Touch("PeriodItemEvent/Reward/Button");
    WaitForAnswer("PeriodItemEventRewardCollectReq", turn);
    Pass(3);
    EXPECT_EQ(Me().Money->Heart(), hearts + 5);
    EXPECT_FALSE(IsOn("PeriodItemEvent/Reward/Button"));
    if (turn == 1) Picture("next-turn");
    if (turn < 3) Skip(3600);
  }
  Pass(3);
  Picture("last-turn");
}

TEST_F(Events, AnOfferOfFewClosesAtItsEnd) {
  Enter(R"({"Events": {"LimitedItemEventList": {"0": {"EndAt": "now+00:05:00", "SaleQty": 2}}}})");
  Touch("EventBanner Widget/0");
  Pass(2);
  EXPECT_EQ(TextOf("LimitedItemEvent Widget/Left"), "2 of 2 left for you");
  Picture("limited");
  Skip(300);
  Pass(2);
  EXPECT_FALSE(Find("LimitedItemEvent Widget/Left"));
}

}  // namespace
