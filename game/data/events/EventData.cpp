/*
 * Works out for one offer or event whether it has something new for the player, when it ends and
 * whether anything is left in it. The constructor stores two untyped records, the event and the
 * player's progress, and UpdateData() casts them to the types that belong to EventType. A failed
 * cast gives nullptr, which the branches treat as nothing known. That the player has looked at an
 * event is stored on the device under a key for each event, and is written only when an update
 * method is called with `isUpdate` true.
 */
#include "game/data/events/EventData.h"

#include "engine/platform/time/Clock.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "schema/design/Attendance.h"
#include "schema/wire/Attendance.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/GoalEvent.h"
#include "schema/wire/ItemEvent.h"

#include <fmt/format.h>

#include <algorithm>

using engine::DateTime;

// These names become part of the keys in the preferences, so changing one makes events that were
// already seen look unseen. A new type needs a row here: without one its name is empty and its key
// is the bare number, which another type without a row could share.
static constexpr std::pair<PayEventType, std::string_view> kNames[] = {
    {PayEventType::None, "None"},
    {PayEventType::AttendanceEvent, "AttendanceEvent"},
    {PayEventType::Attendance, "Attendance"},
    {PayEventType::PaymentFirstEvent, "PaymentFirstEvent"},
    {PayEventType::LuxuryItemEvent, "LuxuryItemEvent"},
    {PayEventType::SpecialItemEvent, "SpecialItemEvent"},
    {PayEventType::MoneyAchieveEvent, "MoneyAchieveEvent"},
    {PayEventType::CafeEvent, "CafeEvent"},
    {PayEventType::GoalItemEvent, "GoalItemEvent"},
    {PayEventType::AttendanceComebackEvent, "AttendanceComebackEvent"},
    {PayEventType::GoalAchieveEvent, "GoalAchieveEvent"},
    {PayEventType::AttendanceStarter, "AttendanceStarter"},
    {PayEventType::PeriodItemEvent, "PeriodItemEvent"},
    {PayEventType::LuckyBagEvent, "LuckyBagEvent"},
    {PayEventType::DailyItemEvent, "DailyItemEvent"},
    {PayEventType::DailyLuxuryItemEvent, "DailyLuxuryItemEvent"},
    {PayEventType::MonthItemEvent, "MonthItemEvent"},
    {PayEventType::MonthLuxuryItemEvent, "MonthLuxuryItemEvent"},
};

std::string_view NameOf(PayEventType type) {
  auto found = std::ranges::find(kNames, type, &std::pair<PayEventType, std::string_view>::first);
  return found == std::end(kNames) ? std::string_view() : found->second;
}

namespace {

// A null record and a record of another type both give nullptr, so callers need a single check.
// The result is borrowed and lives only as long as the record.
template <class Record>
const Record* As(const EventData::AnyRecord& record) {
  return dynamic_cast<const Record*>(record.get());
}

DateTime Now() { return ServerNow(); }

// Returns nullptr before the sign-in.
const MyAvatarData* Player() { return DataManager::Instance().MyAvatar.get(); }

// Returns the key under which this device stores that the player has looked at an event. SeenAt() returns
// DateTime::MinValue() if they have not.
std::string SeenKey(const EventData& event, bool isRepeated = false) {
  // A MoneyAchieveEvent with the number 7 gives "MoneyAchieveEvent7", or
  // "MoneyAchieveEventRepeat7" if it is repeated. The two forms keep a stored period end apart
  // from a stored viewing time.
  return fmt::format("{}{}{}", NameOf(event.EventType), isRepeated ? "Repeat" : "", event.EventId);
}
DateTime SeenAt(const std::string& key) { return DataManager::Instance().Local->GetEventConfirmTime(key); }
void SetSeenAt(const std::string& key, DateTime time) { DataManager::Instance().Local->SetEventConfirmTime(key, time); }

// Compares whole seconds, because the preferences store no fractions.
bool IsSameSecond(DateTime a, DateTime b) {
  // The division drops the fraction: 1.2 s and 1.9 s are equal, while 1.9 s and 2.0 s differ
  // although they are closer.
  return a.Ticks / engine::TimeSpan::kTicksPerSecond == b.Ticks / engine::TimeSpan::kTicksPerSecond;
}

// Whether the player can collect the reward of a day, or the one for having attended every day.
template <class Progress>
bool CanAttend(const Progress* progress, std::size_t days) {
  if (!progress) return false;
  // With 7 days, last day 3 and available day 4 give true by the first test. At last day 7 and
  // available day 7 only the second test can hold, until the reward for full attendance is taken.
  return progress->LastAttendDayNo() < progress->CanAttendDayNo() ||
         (progress->LastAttendDayNo() == static_cast<int>(days) && !progress->CompleteRewarded());
}

template <class Progress>
bool IsAttendanceComplete(const EventData::AnyRecord& record) {
  auto* progress = As<Progress>(record);
  return progress && progress->CompleteRewarded();
}

template <class Event>
void TakeShowType(EventData& data) {
  if (auto* event = As<Event>(data.EventInfo)) data.ShowType = event->ShowType();
}

// Whether the goal of the next step is reached.
template <class Event, class Progress>
bool CanTakeReward(const Event& event, const Progress& progress) {
  // Rewards are taken in order, so only the step after RewardStep counts. With RewardStep 2 and a
  // goal of 500 for step 3, an ActionValue of 450 gives false and 500 gives true. After the last
  // step no step matches, so the result is false.
  return std::ranges::any_of(event.StepList(), [&](const auto& step) {
    return step->Step() == progress.RewardStep() + 1 && progress.ActionValue() >= step->GoalValue();
  });
}

// Whether all rewards have been collected, or at least one if the time for the others is over. Always false for
// repeated events.
template <class Event, class Progress>
bool IsAchieved(const Event* event, const Progress* progress, DateTime endAt) {
  if (!event || !progress || progress->RewardStep() == 0 || event->Repeat()) return false;
  bool isMoreToCome =
      std::ranges::any_of(event->StepList(), [&](const auto& step) { return step->Step() > progress->RewardStep(); });
  // With three steps and RewardStep 2, step 3 is still to come, so the event is achieved only once
  // `endAt` has passed. With RewardStep 3 it is achieved at once.
  return !isMoreToCome || Now() > endAt;
}

// Whether the player has bought everything in the offer. Purchases that were not collected yet count as well.
bool IsSoldOut(const Kivra::SpecialItemEvent* event, const Kivra::AvatarSpecialItemEvent* progress) {
  if (!event || !progress || progress->SlotList().empty() || !Player()) return false;
  return std::ranges::all_of(event->SlotList(), [&](const auto& slot) {
    // The player's slots are matched by slot number, not by position. A slot without a record of
    // the player's means that the offer is not sold out.
    auto mine = FirstWhere(progress->SlotList(), [&](const auto& other) { return other.Slot() == slot->Slot(); });
    if (!mine) return false;
    auto uncollected = std::ranges::count_if(
        Player()->BillingBox, [&](const auto& billing) { return billing->SaleItemRef() == slot->SaleItemRef(); });
    // With a limit of 3, two recorded purchases and one still in BillingBox make 3, so the slot is
    // sold out before the last one is collected.
    return mine->BuyCount() + uncollected >= slot->PurchaseCount();
  });
}

}  // namespace

EventData::EventData(PayEventType eventType, std::int32_t eventId, AnyRecord eventInfo, AnyRecord avatarEventInfo,
                     bool paymentFirst)
    : EventType(eventType),
      EventId(eventId),
      EventInfo(std::move(eventInfo)),
      AvatarEventInfo(std::move(avatarEventInfo)),
      PaymentFirst(paymentFirst) {
  // Must come after the fields are set, since UpdateData() reads the type, the number and both
  // records from them.
  UpdateData();
}

void EventData::UpdateData() {
  switch (EventType) {
    case PayEventType::AttendanceEvent:
      if (auto* event = As<Kivra::AttendanceEvent>(EventInfo)) {
        isNew = CanAttend(As<Kivra::AvatarAttendanceEvent>(AvatarEventInfo), event->DayList().size());
        ExpireAt = event->EndAt();
      }
      break;
    case PayEventType::AttendanceComebackEvent:
      if (auto* event = As<Kivra::AttendanceComebackEvent>(EventInfo)) {
        isNew = CanAttend(As<Kivra::AvatarAttendanceComebackEvent>(AvatarEventInfo), event->DayList().size());
        ExpireAt = event->EndAt();
      }
      break;
    case PayEventType::AttendanceStarter:
      if (auto* progress = As<Kivra::AvatarAttendanceStarter>(AvatarEventInfo)) {
        const auto& days = Designs().AttendanceStarterDay->Records();
        // The table holds the days of all starter calendars, so only those of the player's own
        // calendar are counted. This total tells CanAttend() when the last day has been reached.
        auto count = std::ranges::count_if(
            days, [&](const auto& day) { return day.second->AttendanceStarter() == progress->AttendanceStarterRef(); });
        isNew = CanAttend(progress, static_cast<std::size_t>(count));
        // The end comes from the player's progress, so it can differ from player to player.
        ExpireAt = progress->ExpireAt();
      }
      break;
    case PayEventType::Attendance:
      if (auto* month = As<Kivra::AttendanceBasic>(EventInfo)) {
        auto* progress = As<Kivra::AvatarAttendanceBasic>(AvatarEventInfo);
        isNew = progress && progress->CanAttendDayNo() != progress->LastAttendDayNo();
        // The calendar ends as the next month begins, in the year of the servers' clock. For month
        // 12 this is 1 January of the following year.
        ExpireAt = DateTime(Now().Year(), month->Month(), 1).AddMonths(1);
      }
      break;
    case PayEventType::PaymentFirstEvent:
      isNew = false;
      TakeShowType<Kivra::PaymentFirstEvent>(*this);
      break;
    case PayEventType::LuxuryItemEvent:
      isNew = false;
      TakeShowType<Kivra::SpecialItemEvent>(*this);
      break;
    case PayEventType::SpecialItemEvent:
      TakeShowType<Kivra::SpecialItemEvent>(*this);
      break;
    case PayEventType::DailyItemEvent:
      TakeShowType<Kivra::DailyItemEvent>(*this);
      break;
    case PayEventType::MonthItemEvent:
      TakeShowType<Kivra::MonthItemEvent>(*this);
      break;
    case PayEventType::MoneyAchieveEvent:
      // Passing false here and in the cases below means that a mere refresh does not mark the
      // event as seen.
      UpdateMoneyAchiveNewIcon(false);
      break;
    case PayEventType::GoalAchieveEvent:
      UpdateGoalAchiveNewIcon(false);
      break;
    case PayEventType::GoalItemEvent:
      UpdateGoalItemNewIcon(false);
      break;
    case PayEventType::PeriodItemEvent:
      UpdatePeriodItemNewIcon(false);
      break;
    // The remaining types are never marked as new here and have no end.
    default:
      isNew = false;
      ExpireAt = DateTime::MaxValue();
  }
}

// Shared by the money and goal events, whose records have the same methods. Without a progress
// record nothing is marked as new or stored, but the end time is still set on a refresh.
template <class Event, class Progress>
void EventData::UpdateAchieveNewIcon(bool isUpdate) {
  isNew = false;
  auto* event = As<Event>(EventInfo);
  if (!event) return;
  auto* progress = As<Progress>(AvatarEventInfo);
  if (progress) {
    std::string key = SeenKey(*this, event->Repeat());
    DateTime seenAt = SeenAt(key);
    // A repeated event is new again in each period, so the end of the period that the player has seen is stored.
    bool isUnseen = seenAt == DateTime::MinValue() || (event->Repeat() && !IsSameSecond(seenAt, progress->ExpireAt()));
    // For an event that is not repeated, any time but MinValue() means seen, so the device's clock
    // is good enough. A repeated event needs the exact period end for the comparison above.
    if (isUnseen && isUpdate) SetSeenAt(key, event->Repeat() ? progress->ExpireAt() : engine::Clock::LocalNow());
    // Looking at the event clears the mark for being unseen, but a reward ready to be taken keeps
    // it new.
    isNew = (isUnseen && !isUpdate) || CanTakeReward(*event, *progress);
  }
  if (!isUpdate) ExpireAt = event->Repeat() && progress ? progress->ExpireAt() : event->EndAt();
  // Comes last so that a finished event is not marked as new merely because this device has no
  // record of it being seen.
  if (isComplete()) isNew = false;
}

void EventData::UpdateMoneyAchiveNewIcon(bool isUpdate) {
  UpdateAchieveNewIcon<Kivra::MoneyAchieveEvent, Kivra::AvatarMoneyAchieveEvent>(isUpdate);
}

void EventData::UpdateGoalAchiveNewIcon(bool isUpdate) {
  UpdateAchieveNewIcon<Kivra::GoalAchieveEvent, Kivra::AvatarGoalAchieveEvent>(isUpdate);
}

void EventData::UpdateGoalItemNewIcon(bool isUpdate) {
  isNew = false;
  auto* event = As<Kivra::GoalItemEvent>(EventInfo);
  if (!event) return;
  // The player may have bought the item since the events were listed.
  AvatarEventInfo = nullptr;
  if (Player()) {
    for (const auto& candidate : Player()->AvatarGoalItemEventList) {
      // The first purchase with the same sale item wins, as AvatarEventInfo is no longer null
      // afterwards. If none matches, it stays null and the item counts as not bought.
      if (!AvatarEventInfo && candidate->SaleItemRef() == event->SaleItemRef()) AvatarEventInfo = candidate;
    }
  }
  auto* progress = As<Kivra::AvatarGoalItemEvent>(AvatarEventInfo);

  std::string key = SeenKey(*this);
  bool isUnseen = SeenAt(key) == DateTime::MinValue();
  if (isUnseen && isUpdate) SetSeenAt(key, engine::Clock::LocalNow());
  isNew = (isUnseen && !isUpdate) || (progress && CanTakeReward(*event, *progress));
  // Before the purchase the end of the sale matters, afterwards the last moment for collecting
  // rewards. Unlike in UpdateAchieveNewIcon(), this is set even when the player is looking.
  ExpireAt = progress ? event->RewardExpireAt() : event->EndAt();
  if (isComplete()) isNew = false;
}

void EventData::UpdatePeriodItemNewIcon(bool isUpdate) {
  isNew = false;
  if (!Player()) return;
  // An item that is not on sale to the player is new exactly when something can be collected,
  // whether it was seen or not. The stored time matters only while it is on sale.
  if (!Player()->IsSalePeriodItem(EventId)) {
    isNew = Player()->CanCollect(EventId);
    return;
  }
  std::string key = SeenKey(*this);
  if (SeenAt(key) != DateTime::MinValue()) return;
  if (isUpdate) {
    SetSeenAt(key, engine::Clock::LocalNow());
  } else {
    isNew = true;
  }
}

void EventData::UpdatePaymentFirstNewIcon(bool) { isNew = false; }
void EventData::UpdateSpecialItemNewIcon(bool) { isNew = false; }

// Works from the stored records, so UpdateGoalItemNewIcon() has to look up the purchase before it
// calls this. Missing records give false, as do types without a case.
bool EventData::isComplete() const {
  switch (EventType) {
    case PayEventType::AttendanceEvent:
      return IsAttendanceComplete<Kivra::AvatarAttendanceEvent>(AvatarEventInfo);
    case PayEventType::AttendanceComebackEvent:
      return IsAttendanceComplete<Kivra::AvatarAttendanceComebackEvent>(AvatarEventInfo);
    case PayEventType::AttendanceStarter:
      return IsAttendanceComplete<Kivra::AvatarAttendanceStarter>(AvatarEventInfo);
    case PayEventType::Attendance: {
      auto* month = As<Kivra::AttendanceBasic>(EventInfo);
      auto* progress = As<Kivra::AvatarAttendanceBasic>(AvatarEventInfo);
      // The monthly calendar is complete once the last attended day equals the number of days, for
      // example 28 of 28. No separate final reward is checked.
      return month && progress && progress->LastAttendDayNo() == std::ssize(month->DayList());
    }
    case PayEventType::PaymentFirstEvent:
      return PaymentFirst;
    case PayEventType::LuxuryItemEvent:
      return IsSoldOut(As<Kivra::SpecialItemEvent>(EventInfo), As<Kivra::AvatarSpecialItemEvent>(AvatarEventInfo));
    case PayEventType::MoneyAchieveEvent: {
      auto* event = As<Kivra::MoneyAchieveEvent>(EventInfo);
      return event && IsAchieved(event, As<Kivra::AvatarMoneyAchieveEvent>(AvatarEventInfo), event->EndAt());
    }
    case PayEventType::GoalAchieveEvent: {
      auto* event = As<Kivra::GoalAchieveEvent>(EventInfo);
      return event && IsAchieved(event, As<Kivra::AvatarGoalAchieveEvent>(AvatarEventInfo), event->EndAt());
    }
    case PayEventType::GoalItemEvent: {
      auto* event = As<Kivra::GoalItemEvent>(EventInfo);
      // The deadline is that of the rewards, so steps still open keep the event incomplete after
      // its sale has ended.
      return event && IsAchieved(event, As<Kivra::AvatarGoalItemEvent>(AvatarEventInfo), event->RewardExpireAt());
    }
    case PayEventType::PeriodItemEvent:
      // All three must hold: the item is not on sale to the player, less than one day remains, and
      // nothing is left to collect.
      return Player() && !Player()->IsSalePeriodItem(EventId) && Player()->GetPeriodItemRemainDays(EventId) < 1 &&
             !Player()->CanCollect(EventId);
    default:
      return false;
  }
}
