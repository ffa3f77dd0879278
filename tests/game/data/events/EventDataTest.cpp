/*
 * Checks which events the player is shown, and when one counts as new or complete. A test puts
 * wire records for the event and for the player's progress into the avatar, calls List() to
 * rebuild the event list from them, and then asks First(). Whether the player has seen an event is
 * kept in the local data under a name built from the event's kind and number. That local data
 * outlives an avatar, so it is cleared before and after each test.
 */
#include "engine/platform/time/Clock.h"
#include "game/data/DataManager.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "schema/wire/Attendance.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/GoalEvent.h"
#include "schema/wire/ItemEvent.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/Records.h"

#include <fmt/format.h>

namespace {

using engine::DateTime;

// The clock says noon on the first of January 2026.
class EventDataTest : public engine::EngineTest {
 protected:
  // Members are initialised in the order of their declaration, so data_ is ready when it is used
  // here to make the avatar. The level 10 set below is what level limits are compared with.
  EventDataTest() : avatar_(*data_.NewMyAvatar(7)) {
    avatar_.Level = 10;
    data_.Local->DeleteEventConfirm();
  }
  ~EventDataTest() override {
    data_.UnloadGame();
    data_.Local->DeleteEventConfirm();
  }
  // Returns the types of the listed events.
  std::vector<PayEventType> List() {
    // A change to the records shows in the list only after this call.
    avatar_.EventData->ResetEventData();
    std::vector<PayEventType> types;
    for (auto& event : avatar_.EventData->EventList) types.push_back(event->EventType);
    return types;
  }
  // Needs a List() that found at least one event, since front() of an empty list is undefined.
  // Call it again after each List() instead of keeping the reference, because the list is rebuilt.
  EventData& First() { return *avatar_.EventData->EventList.front(); }

  DesignTables tables_;
  DataManager& data_ = DataManager::Instance();
  MyAvatarData& avatar_;
};

TEST_F(EventDataTest, AnEventRunsBetweenItsTimes) {
  // Both ends are exclusive: at noon exactly, an event that starts at noon is not yet listed, and
  // one that ends at noon is no longer listed.
  struct {
    const char *start, *end;
    std::size_t listed;
  } cases[] = {{"2026-01-01T11:59:59", "2026-01-01T12:00:01", 1},
               {"2026-01-01T12:00:00", "2026-01-01T12:00:01", 0},
               {"2026-01-01T11:59:59", "2026-01-01T12:00:00", 0}};
  for (auto& c : cases) {
    // Doubled braces come out of fmt::format as single ones; only the two plain pairs take the
    // times.
    avatar_.SpecialItemEventList = RecordsOf<Kivra::SpecialItemEvent>(fmt::format(
        R"([{{"SpecialItemEventRef": 3, "EventType": "Luxury", "ShowType": "big", "StartAt": "{}", "EndAt": "{}",
             "SlotList": [{{}}]}}])",
        c.start, c.end));
    EXPECT_EQ(List().size(), c.listed) << c.start << " to " << c.end;
  }
  avatar_.SpecialItemEventList[0]->SetEndAt(DateTime(2026, 1, 2));
  EXPECT_EQ(List(), std::vector{PayEventType::LuxuryItemEvent});
  EXPECT_EQ(First().ShowType, "big");
  EXPECT_EQ(First().ExpireAt, DateTime::MinValue());
  // The limit 11 is above the avatar's level 10, so the sale disappears although its time still
  // runs.
  avatar_.SpecialItemEventList[0]->SetLevLimit(11);
  EXPECT_TRUE(List().empty());
}

TEST_F(EventDataTest, ASaleIsCompleteWhenAllIsBought) {
  avatar_.SpecialItemEventList = RecordsOf<Kivra::SpecialItemEvent>(
      R"([{"EventType": "Luxury", "StartAt": "2026-01-01T00:00:00", "EndAt": "2026-01-02T00:00:00",
           "SlotList": [{"Slot": 1, "SaleItemRef": 9, "PurchaseCount": 2}]}])");
  List();
  EXPECT_FALSE(First().isComplete());
  avatar_.AvatarSpecialItemEventList =
      RecordsOf<Kivra::AvatarSpecialItemEvent>(R"([{"SlotList": [{"Slot": 1, "BuyCount": 1}]}])");
  List();
  EXPECT_FALSE(First().isComplete());
  // A billing that is still in the box counts as bought: 1 from BuyCount and 1 from here make the
  // PurchaseCount of 2. No List() is needed, because isComplete reads the box at the time of the
  // call.
  avatar_.BillingBox = RecordsOf<Kivra::Billing>(R"([{"SaleItemRef": 9}])");
  EXPECT_TRUE(First().isComplete());
}

TEST_F(EventDataTest, DaysOfAttendance) {
  // The event has two days. It is new while a day can still be attended (last 1, can 2) or while
  // the final reward waits after day 2. It is complete only when CompleteRewarded is set as well.
  struct {
    int last, can;
    bool rewarded, isNew, isComplete;
  } cases[] = {
      {1, 2, false, true, false}, {1, 1, false, false, false}, {2, 2, false, true, false}, {2, 2, true, false, true}};
  avatar_.AttendanceEvents = RecordsOf<Kivra::AttendanceEvent>(
      R"([{"AttendanceEventRef": 4, "StartAt": "2026-01-01T00:00:00", "EndAt": "2026-01-02T00:00:00",
           "DayList": [{}, {}]}])");
  List();
  EXPECT_FALSE(First().IsNew()) << "nothing is known of the player";
  for (auto& c : cases) {
    avatar_.AvatarAttendanceEvents = RecordsOf<Kivra::AvatarAttendanceEvent>(
        fmt::format(R"([{{"AttendanceRef": 4, "LastAttendDayNo": {}, "CanAttendDayNo": {}, "CompleteRewarded": {}}}])",
                    c.last, c.can, c.rewarded));
    List();
    EXPECT_EQ(First().IsNew(), c.isNew) << c.last << " of " << c.can;
    EXPECT_EQ(First().isComplete(), c.isComplete);
  }
}

TEST_F(EventDataTest, ARepeatedAchievementStartsAnew) {
  avatar_.MoneyAchieveEventList = RecordsOf<Kivra::MoneyAchieveEvent>(
      R"([{"MoneyAchieveEventRef": 12, "StartAt": "2026-01-01T00:00:00", "EndAt": "2026-01-09T00:00:00",
           "Repeat": true, "StepList": [{"Step": 1, "GoalValue": 100}]}])");
  avatar_.AvatarMoneyAchieveEventList = RecordsOf<Kivra::AvatarMoneyAchieveEvent>(
      R"([{"MoneyAchieveEventRef": 12, "ActionValue": 150, "RewardStep": 1, "ExpireAt": "2026-01-01T11:00:00"}])");
  // A reference to the avatar's own record, because listing a repeated event changes that record.
  // Its period ended at 11:00, an hour before the test's clock, so List() sets the value 150 and
  // the step 1 back to 0.
  auto& progress = *avatar_.AvatarMoneyAchieveEventList[0];
  List();
  EXPECT_EQ(progress.ActionValue(), 0);
  EXPECT_EQ(progress.RewardStep(), 0);
  EXPECT_TRUE(First().IsNew());

  First().UpdateMoneyAchiveNewIcon(true);
  EXPECT_FALSE(First().IsNew());
  // What is stored is the end of the period and not the present time. A later period has another
  // end, differs from the stored one and so counts as new again.
  EXPECT_EQ(data_.Local->GetEventConfirmTime("MoneyAchieveEventRepeat12"), progress.ExpireAt());
  // The half second is lost when the time is stored, so the comparison has to ignore it, or the
  // icon would come back after each confirmation.
  progress.SetExpireAt(DateTime(2026, 1, 2).AddSeconds(0.5));
  List();
  EXPECT_TRUE(First().IsNew()) << "another period";
  First().UpdateMoneyAchiveNewIcon(true);
  List();
  EXPECT_FALSE(First().IsNew()) << "seen, though only the whole seconds are remembered";
  // The value reaches the step's goal of 100 while RewardStep is still 0, and a waiting reward
  // outweighs the confirmation.
  progress.SetActionValue(100);
  List();
  EXPECT_TRUE(First().IsNew()) << "a reward waits";
}

TEST_F(EventDataTest, WhoBoughtAGoalItemHasMoreTime) {
  // The sale ended on 9 December 2025, so it is hidden from those who did not buy. A purchase
  // record keeps it listed until RewardExpireAt, 9 January 2026, which then becomes ExpireAt.
  avatar_.GoalItemEventList = RecordsOf<Kivra::GoalItemEvent>(
      R"([{"SaleItemRef": 305, "StartAt": "2025-12-01T00:00:00", "EndAt": "2025-12-09T00:00:00",
           "RewardExpireAt": "2026-01-09T00:00:00", "StepList": [{"Step": 1, "GoalValue": 5}]}])");
  EXPECT_TRUE(List().empty());
  avatar_.AvatarGoalItemEventList = RecordsOf<Kivra::AvatarGoalItemEvent>(R"([{"SaleItemRef": 305}])");
  ASSERT_EQ(List(), std::vector{PayEventType::GoalItemEvent});
  EXPECT_EQ(First().ExpireAt, DateTime(2026, 1, 9));
  EXPECT_TRUE(First().IsNew());
  First().UpdateGoalItemNewIcon(true);
  EXPECT_FALSE(First().IsNew());
  // Unlike the repeated achievement, this event stores the moment of confirmation.
  EXPECT_EQ(data_.Local->GetEventConfirmTime("GoalItemEvent305"), engine::Clock::LocalNow());
  // Step 1 is the only step, so taking its reward completes the event.
  avatar_.AvatarGoalItemEventList[0]->SetRewardStep(1);
  EXPECT_TRUE(First().isComplete());
}

TEST_F(EventDataTest, TheFirstPaymentIsOfferedOnce) {
  List();
  EXPECT_FALSE(avatar_.EventData->IsFirstTopUp());
  avatar_.PaymentFirstEvent =
      RecordOf<Kivra::PaymentFirstEvent>(R"({"StartAt": "2026-01-01T00:00:00", "EndAt": "2026-01-02T00:00:00"})");
  // A paid event stays in the list as complete, but IsFirstTopUp stops offering it.
  for (bool paid : {false, true}) {
    avatar_.PaymentFirst = paid;
    List();
    EXPECT_EQ(avatar_.EventData->IsFirstTopUp(), !paid);
    EXPECT_EQ(First().isComplete(), paid);
  }
}

}  // namespace
