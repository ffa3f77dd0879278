#pragma once

#include "engine/platform/time/DateTime.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace engine::thrift {
class Record;
}

// The kinds of offers and rewards. Their names are written into preferences and into the design data.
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

// An offer or a reward that the player can take part in now, with how far the player is in it.
class EventData {
 public:
  using AnyRecord = std::shared_ptr<engine::thrift::Record>;

  // Whether the player has paid before counts for the first payment only; there is no record of it.
  EventData(PayEventType eventType, std::int32_t eventId, AnyRecord eventInfo, AnyRecord avatarEventInfo,
            bool paymentFirst = false);

  // Finds out when it ends and whether it has something new.
  void UpdateData();
  // Whether it has something new for the player; isUpdate when the player looks at it now.
  void UpdateMoneyAchiveNewIcon(bool isUpdate);
  void UpdateGoalAchiveNewIcon(bool isUpdate);
  void UpdateGoalItemNewIcon(bool isUpdate);
  void UpdatePeriodItemNewIcon(bool isUpdate);
  void UpdatePaymentFirstNewIcon(bool isUpdate);
  void UpdateSpecialItemNewIcon(bool isUpdate);

  bool IsNew() const { return isNew; }
  // Whether there is nothing left in it for the player.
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
