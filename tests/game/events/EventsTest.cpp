/*
 * Plays the events of the town: calendars of presents, goals, passes and offers that end. Much of
 * it is about time. Play begins about noon on the first of January, Skip moves it on, and
 * ComeToMidnight stops at the very change of the day, so a player who stays can be compared with
 * one who signs in again. Taking a present sends a request, and the totals of these requests show
 * that none goes out twice or too early. Some tests write to the player's data directly, without
 * the servers knowing.
 */
#include "engine/platform/time/Clock.h"
#include "game/data/town/BoardOrderData.h"
#include "game/jobs/EventJobs.h"
#include "game/ui/screens/events/LimitedItemEventWidget.h"
#include "schema/wire/Attendance.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/Common.h"
#include "schema/wire/GoalEvent.h"
#include "schema/wire/ItemEvent.h"
#include "tests/game/events/PlayedEvents.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace {

class Events : public PlayedEvents {
 protected:
  static double SecondsOfDay() { return engine::Clock::UtcNow().TimeOfDay().TotalSeconds(); }
  // Turns the clock to midnight exactly, when the timers for the new day have not run yet.
  void ComeToMidnight() {
    // Skip goes to 5 seconds before midnight, and Turn moves the clock over the rest. From noon
    // that is 86400 - 43200 - 5 = 43195 seconds and then 5. The time is read anew because Skip
    // need not land exactly. More than 5 seconds of the day have to be left, or the first step
    // would not lead forward.
    Skip(kDay - SecondsOfDay() - 5);
    engine::Clock::Turn(kDay - SecondsOfDay());
  }
};

TEST_F(Events, ADayIsAttendedAndAMissedOneIsMadeUpFor) {
  Enter();
  Skip(4 * kDay);
  SignInAgain();
  WaitForEvents();
  Picture("month");
  EXPECT_EQ(TextOf("Desc/Count"), "3/28");
  // A missed day can be made up for only after today's present, so the button is not there until
  // slot 03, the fourth day, has been taken.
  EXPECT_FALSE(Find("Attendance/Fill"));
  Touch("Slots/03/Icon");
  WaitForAnswer("AttendanceBasicAttendReq");
  Pass(2);
  EXPECT_EQ(TextOf("Desc/Count"), "4/28");
  EXPECT_TRUE(Find("Slots/03/Check"));
  Picture("attended");

  int crystals = Me().Money->Crystal();
  EXPECT_EQ(TextOf("UnCheckDay/Count"), "1");
  Spend("Fill/Button");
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

// The player has the offer for signing in, so only the calendar can come up.
TEST_F(Events, TheCalendarComesUpWithTheFirstSignInOfADay) {
  PlayedTown::Enter(R"({"Player": {"AvatarChanceShopList": [{"SaleItemRef": 2, "ExpireAt": "now+9.00:00:00"}]}})");
  Pass(20);
  EXPECT_TRUE(IsFree()) << "on the first evening there is enough to look at";
  // slot[7] is the last digit of the slot, so '3' - '2' = 1 and '4' - '2' = 2 are the totals of
  // answers to wait for.
  for (const char* slot : {"Slots/03/Icon", "Slots/04/Icon"}) {
    Skip(kDay);
    SignInAgain();
    WaitForEvents();
    Picture(std::string("by-itself-") + slot[7]);
    EXPECT_EQ(Marked(), "Good morning!");
    Touch(slot);
    WaitForAnswer("AttendanceBasicAttendReq", slot[7] - '2');
    PressBack();
    // Checked once as it is and twice after another sign-in on the same day. The calendar must
    // stay closed each time.
    for (int start = 0; start < 3; start++) {
      Pass(20);
      EXPECT_TRUE(IsFree()) << "once a day";
      SignInAgain();
    }
  }
  // It also comes up if the player has taken the day's present before.
  ComeToMidnight();
  Pass(3);
  Open();
  Touch("Slots/05/Icon");
  WaitForAnswer("AttendanceBasicAttendReq", 3);
  // Half a day from just after midnight stays within the same day, so this is its first sign-in,
  // with the present already taken.
  Skip(kDay / 2);
  SignInAgain();
  WaitForEvents();
}

TEST_F(Events, WhoeverComesBackAfterAWeekIsWelcomed) {
  Enter();
  // Signs in, takes the given present and closes the screen. The total of such answers so far is
  // passed as times. Slot 00 pays 300 coins, while slot 01 must leave the coins as they are.
  auto expectWelcome = [&](const char* slot, int times) {
    SignInAgain();
    WaitForEvents();
    EXPECT_EQ(Marked(), "Welcome back");
    Picture(std::string("welcome-back-") + slot[7]);
    int coins = Me().Money->Coin();
    Touch("AttendanceEvent/Panel/" + std::string(slot));
    WaitForAnswer("AttendanceComebackEventAttendReq", times);
    Pass(2);
    EXPECT_EQ(Me().Money->Coin(), coins + (slot[7] == '0' ? 300 : 0));
    PressBack();
  };
  Skip(8 * kDay);
  expectWelcome("Slots/00/Icon", 1);
  WaitFor("ChanceShop Widget");  // the offer for signing in
  SignInAgain();
  Pass(20);
  EXPECT_TRUE(IsFree()) << "the same day";
  Skip(kDay);
  expectWelcome("Slots/01/Icon", 2);
  // A whole week away starts the welcome at its first slot again, while the single day before led
  // on to the second.
  Skip(7 * kDay);
  expectWelcome("Slots/00/Icon", 3);
}

TEST_F(Events, WhoStaysOverMidnightFindsTheNextPresent) {
  Enter();
  for (const char* slot : {"Slots/03/Icon", "Slots/04/Icon"}) {
    Open();
    Touch(slot);
    WaitForAnswer("AttendanceBasicAttendReq", slot[7] - '2');
    PressBack();
    Pass(1);
    Skip(kDay);
  }
  // The calendar began with 3 days attended, and the two presents taken without a new sign-in make
  // 5.
  EXPECT_EQ(Me().AvatarAttendance->LastAttendDayNo(), 5);
}

TEST_F(Events, WhatChangesAtMidnightHoldsNoPresentBack) {
  Enter();
  Open();
  Touch("Slots/03/Icon");
  WaitForAnswer("AttendanceBasicAttendReq");
  PressBack();
  ComeToMidnight();
  // Runs the update by hand at midnight itself, before the timers for the new day have had their
  // turn. Data refreshed this early must not keep the next present from being taken.
  Jobs::UpdateEventDataAndUI();
  Pass(3);
  Open();
  Touch("Slots/04/Icon");
  WaitForAnswer("AttendanceBasicAttendReq", 2);
}

// A present taken right after midnight begins the new day of its calendar. The other calendar must get its new day,
// too.
TEST_F(Events, APresentTakenAtMidnightLeavesTheOtherCalendarsTheirs) {
  Enter();
  Open();
  Touch("Slots/03/Icon");
  WaitForAnswer("AttendanceBasicAttendReq");
  Show("Lantern days");
  ComeToMidnight();
  Touch("AttendanceEvent/Panel/Slots/02/Icon");
  WaitForAnswer("AttendanceEventAttendReq");
  // Makes sure that the answer came right after midnight, before the timers could begin the new
  // day. Later than that, the rest would pass without testing this case, so the test stops here.
  ASSERT_LT(SecondsOfDay(), 1.5);
  Pass(3);
  Touch("AttendanceEvent/Panel/Slots/03/Icon");
  PressBack();
  Pass(1);
  Open();
  Touch("Slots/04/Icon");
  WaitForAnswer("AttendanceBasicAttendReq", 2);
  EXPECT_EQ(servers->CountOf("AttendanceEventAttendReq"), 1) << "tomorrow";
}

TEST_F(Events, WhoStaysOverMidnightHasWhatWhoComesInHas) {
  Enter(R"({"Player": {"AvatarSpecialBoardOrder": {"RemainOrderLimit": 0, "ExtraOrderCount": 2}}})");
  // Puts the calendar's days, the fillings and the special orders into one text, with the exact
  // tick of their next reset. Whatever the running game works out differently from a new sign-in
  // then shows as a difference.
  auto known = [] {
    const auto& month = *Me().AvatarAttendance;
    const auto& orders = *Me().BoardOrder->SpecialOrderInfo;
    return fmt::format("month {}: {} of {}, missed to {}, {} fillings; {} special orders and {} more until {}",
                       Me().Attendance->Month(), month.LastAttendDayNo(), month.CanAttendDayNo(),
                       month.CanExtraAttendDayNo(), month.RemainExtraCount(), orders.RemainOrderLimit(),
                       orders.ExtraOrderCount(), orders.WillResetAt().Ticks);
  };
  for (double days : {1, 7}) {  // the test checks the 2nd and the 9th of January
    Skip(days * kDay);
    Pass(3);
    std::string stayed = known();
    SignInAgain();
    EXPECT_EQ(stayed, known());
  }
}

TEST_F(Events, TheCalendarEndsWithItsMonthAndTheNextComesWithTheSignIn) {
  Enter();
  Open();
  Touch("Slots/03/Icon");
  WaitForAnswer("AttendanceBasicAttendReq");
  // 30 days from the first lead to 31 January, and the next midnight begins February. The old
  // month's present is refused, which shows as one complaint. The player's calendar stays at month
  // 1 until the sign-in brings month 2 with no day attended.
  Skip(30 * kDay);
  ComeToMidnight();
  Touch("Slots/04/Icon");  // a present of the old month
  Pass(3);
  EXPECT_EQ(TakeComplaints().size(), 1u) << "too late";
  EXPECT_FALSE(Find("Login Event Widget"));
  EXPECT_EQ(Me().Attendance->Month(), 1);
  SignInAgain();
  EXPECT_EQ(Me().Attendance->Month(), 2);
  EXPECT_EQ(Me().AvatarAttendance->LastAttendDayNo(), 0);
}

TEST_F(Events, NewcomersAndThoseWhoComeBackHaveCalendarsOfTheirOwn) {
  PlayedTown::Enter(R"({"Player": {
      "AvatarAttendanceStarter": {"AttendanceStarterRef": 1, "ExpireAt": "now+5.00:00:00", "LastAttendDayNo": 6, "CanAttendDayNo": 7},
      "AttendanceComebackEvent": {
          "AttendanceComebackEventRef": 3, "StartAt": "now-1.00:00:00", "EndAt": "now+3.00:00:00", "EventCategory": 1,
          "Heart": 7, "DayList": [{"DayNo": 1, "Coin": 70}, {"DayNo": 2, "Coin": 90}]},
      "AvatarAttendanceComebackEvent": {"LastAttendDayNo": 0, "CanAttendDayNo": 1}}})");
  WaitForEvents();
  Show("The first days");
  Pass(1);
  // Six days are attended, so day 7 is next. In this calendar the slot bears the number of the
  // day, while day 1 of the welcome below is slot 00.
  Touch("AttendanceEvent/Panel/Slots/07/Icon");
  WaitForAnswer("AttendanceStarterAttendReq");
  Pass(2);
  Picture("first-days");
  int crystals = Me().Money->Crystal();
  Touch("AttendanceEvent/Special/Icon");
  WaitForAnswer("AttendanceStarterRewardReq");
  Pass(3);
  EXPECT_EQ(Me().Money->Crystal(), crystals + 20);
  EXPECT_THAT(Titles(), testing::Not(testing::Contains("The first days")));

  int coins = Me().Money->Coin();
  EXPECT_EQ(Marked(), "Welcome back") << "the first that is left";
  Touch("AttendanceEvent/Panel/Slots/00/Icon");
  WaitForAnswer("AttendanceComebackEventAttendReq");
  Pass(3);
  EXPECT_EQ(Me().Money->Coin(), coins + 70);
  Touch("AttendanceEvent/Panel/Slots/01/Icon");
  Pass(1);
  EXPECT_EQ(servers->CountOf("AttendanceComebackEventAttendReq"), 1) << "tomorrow";
  ExpectSameAfterSignIn();
}

TEST_F(Events, AShortCalendarIsSeenAfterALongOne) {
  std::string days;
  for (int day = 1; day <= 35; day++) days += fmt::format(R"({}{{"DayNo": {}, "Coin": 10}})", day > 1 ? "," : "", day);
  Enter(R"({"Player": {
      "AttendanceComebackEvent": {"AttendanceComebackEventRef": 3, "StartAt": "now-1.00:00:00", "EndAt": "now+34.00:00:00",
          "EventCategory": 1, "DayList": [)" +
        days + R"(]},
      "AvatarAttendanceComebackEvent": {"LastAttendDayNo": 0, "CanAttendDayNo": 1}}})");
  Open();
  Show("Welcome back");
  Pass(1);
  // Scrolls the long calendar by dragging slot 14 to where slot 00 is. If the short one kept that
  // position, its slot 02 could be out of sight and the touch below would miss.
  Drag(Find("AttendanceEvent/Panel/Slots/14"), Find("AttendanceEvent/Panel/Slots/00"));
  Pass(2);
  Picture("long-calendar");
  Show("Lantern days");
  Touch("AttendanceEvent/Panel/Slots/02/Icon");
  WaitForAnswer("AttendanceEventAttendReq");
}

TEST_F(Events, AHarvestReachesTheGoalWhichPays) {
  EnterAt({8.5f, 12.5f}, R"({
      "Town": {"FarmList": {"FarmNo=12": {"CropRef": 50001, "GrowAt": "now-00:01:00"}}},
      "Player": {"AvatarLevel": {"Level": 12, "RewardLevel": 12}},
      "Events": {"AvatarGoalAchieveEventList": {"GoalAchieveEventRef=1": {"ActionValue": 29}}}})");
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
  Spend("MoneyAchieveEvent/ScrollView/Desc/Button");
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
  // Each call announces a change, but the tabs may not be rebuilt before time passes. After that
  // the old pointer is not used any more, as its tab may have been replaced. An equal number of
  // components, hidden ones included, shows that nothing piled up.
  for (int i = 0; i < 200; i++) Me().EventData->ChangedAt.Touch();
  EXPECT_EQ(Find("TabList/Tabs/01"), tab) << "not yet";
  Pass(0.2);
  EXPECT_EQ(count(), before);
}

TEST_F(Events, AnOfferOfFewClosesAtItsEnd) {
  Enter(R"({"Events": {"LimitedItemEventList": {"LimitedItemEventRef=531": {"EndAt": "now+00:05:00",
      "SaleQty": 2}}, "PaymentFirstEvent": {"EndAt": "now+00:05:00"}}})");
  WaitFor("Header/PaymentFirst");
  Touch("EventBanner Widget/0");
  Pass(2);
  EXPECT_EQ(TextOf("LimitedItemEvent Widget/Left"), "2 of 2 left for you");
  EXPECT_FALSE(IsOn("LimitedItemEvent Widget/Buy")) << "for real money";
  Picture("limited");
  Skip(300);
  Pass(2);
  EXPECT_FALSE(Find("LimitedItemEvent Widget/Left"));
  EXPECT_FALSE(Find("Header/PaymentFirst"));
}

TEST_F(Events, TheTabsFollowWhenOneIsOver) {
  Enter(R"({"Events": {"AvatarAttendanceEventList": {"AttendanceRef=1": {"LastAttendDayNo": 7,
      "CanAttendDayNo": 7}}}})");
  Open();
  EXPECT_EQ(Titles()[1], "Lantern days");
  Show("Lantern days");
  Pass(1);
  Touch("AttendanceEvent/Special/Icon");
  WaitForAnswer("AttendanceEventRewardReq");
  Pass(2);
  // The lantern calendar had just its special reward left. Once that is taken its tab goes, the
  // next title moves up to place 1 and the first event is marked. View and tabs have to change
  // together.
  EXPECT_EQ(Titles()[1], "The harvest festival");
  EXPECT_EQ(Marked(), "Good morning!");
  EXPECT_TRUE(Find("EventView/Attendance"));
  Show("The harvest festival");
  EXPECT_TRUE(Find("EventView/MoneyAchieveEvent"));
}

TEST_F(Events, EndWithTheMonthAndOpenOnlyWhenThereAreAny) {
  Enter();
  Open();
  Skip(31 * kDay);
  Pass(2);
  EXPECT_FALSE(Find("Login Event Widget/EventView")) << "the calendar is last month's";
  EXPECT_TRUE(IsFree());

  MyAvatarData& me = Me();
  // Emptied by hand so that neither button has anything to open. The screens have to cope with
  // null for single events as well as with empty lists.
  me.Attendance = nullptr;
  me.AttendanceEvents.clear();
  me.PaymentFirstEvent = nullptr;
  me.DailyItemEventList.clear();
  me.MonthItemEventList.clear();
  Touch("LoginEvent");
  Pass(2);
  EXPECT_TRUE(IsFree());
  Touch("Header/Shop");
  Pass(2);
  EXPECT_TRUE(IsFree());
  UIManager::Instance().ChangeToGUIView<LimitedItemEventWidget>(
      LimitedItemEventWidget::kID, GUIViewOption::Default, [](LimitedItemEventWidget& offer) { offer.SetData(999); });
  Pass(2);
  EXPECT_TRUE(IsFree());
}

TEST_F(Events, HaveRoomForLongTextsAndMuchToWin) {
  EnterAt({8.5f, 12.5f}, R"({"Player": {"AvatarLevel": {"Level": 12, "RewardLevel": 12}}})");
  MyAvatarData& me = Me();
  std::string title = "Freundliche Nachbarschaftshilfe am Wochenende";
  std::vector<std::shared_ptr<Kivra::RewardItem>> much;
  for (int i = 0; i < 9; i++) {
    much.push_back(std::make_shared<Kivra::RewardItem>());
    much.back()->SetItemRef(55001 + i % 5);
    much.back()->SetCount(125'000);
  }
  // Changed before the screens open, so they are built from these values. The servers know nothing
  // of them, so the test only looks and neither buys nor collects.
  for (auto& event : me.GoalAchieveEventList) {
    event->SetTitle(title);
    for (auto& step : event->StepList()) {
      step->SetGoalValue(1'500'000);
      step->SetStuff(much);
    }
  }
  for (auto& event : me.SpecialItemEventList) {
    event->SetTitle(title);
    for (auto& slot : event->SlotList()) {
      slot->SetStuff(much);
      slot->SetPurchaseCount(12'500);
    }
  }
  for (auto& event : me.MoneyAchieveEventList) event->SetRepeat(true);
  for (auto& offer : me.PaymentEventList) offer->SetCostCrystal(1'250'000);
  Open();
  // Opened by place, because the goals and the packs now share one title.
  Touch("TabList/Tabs/02/Off");
  Pass(2);
  Picture("long-goal");
  Touch("TabList/Tabs/03/Off");
  Pass(2);
  Picture("long-packs");
  Show("Crystals spent today");
  Pass(1);
  // From shortly after noon a little less than 12 hours are left to midnight, when the repeated
  // event starts anew.
  EXPECT_TRUE(IsWritten("New in 11h 59min"));
  Picture("repeated");
  PressBack();
  Pass(1);
  Touch("Header/Shop");
  Pass(1);
  Touch("TabList/Tabs/03/Off");
  Pass(2);
  Picture("long-store-packs");
}

}  // namespace
