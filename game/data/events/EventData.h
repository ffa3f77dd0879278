#pragma once

#include "engine/platform/time/DateTime.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace engine::thrift {
class Record;
}

// The kinds of offers and events. Their names are used in the preferences, the design data and the keys of texts.
enum class PayEventType : std::int32_t {
  None = -1,
  AttendanceEvent = 0,
  Attendance = 1,
  PaymentFirstEvent = 3,
  LuxuryItemEvent = 4,
  SpecialItemEvent = 5,
  MoneyAchieveEvent = 6,
  CafeEvent = 7,
  GoalItemEvent = 8,
  AttendanceComebackEvent = 9,
  GoalAchieveEvent = 10,
  AttendanceStarter = 12,
  PeriodItemEvent = 14,
  LuckyBagEvent = 15,
  DailyItemEvent = 16,
  DailyLuxuryItemEvent = 17,
  MonthItemEvent = 18,
  MonthLuxuryItemEvent = 19
};
std::string_view NameOf(PayEventType type);

// An offer or event in which the player can take part now, with the player's progress.
class EventData {
 public:
  using AnyRecord = std::shared_ptr<engine::thrift::Record>;

  // `paymentFirst` tells whether the player has paid before. It is used for the first payment's offer only, which has
  // no progress record.
  EventData(PayEventType eventType, std::int32_t eventId, AnyRecord eventInfo, AnyRecord avatarEventInfo,
            bool paymentFirst = false);

  // Updates the end time, and whether there is something new for the player.
  void UpdateData();
  // Update whether the event has something new for the player. Pass true for `isUpdate` when the player looks at the
  // event.
  void UpdateMoneyAchiveNewIcon(bool isUpdate);
  void UpdateGoalAchiveNewIcon(bool isUpdate);
  void UpdateGoalItemNewIcon(bool isUpdate);
  void UpdatePeriodItemNewIcon(bool isUpdate);
  void UpdatePaymentFirstNewIcon(bool isUpdate);
  void UpdateSpecialItemNewIcon(bool isUpdate);

  bool IsNew() const { return isNew; }
  // Whether the event has nothing left for the player.
  bool isComplete() const;

  bool isNew = false;
  PayEventType EventType;
  std::int32_t EventId;
  AnyRecord EventInfo;
  AnyRecord AvatarEventInfo;
  bool PaymentFirst;
  engine::DateTime ExpireAt;
  std::string ShowType;

 private:
  template <class Event, class Progress>
  void UpdateAchieveNewIcon(bool isUpdate);
};
