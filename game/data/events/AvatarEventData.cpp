/*
 * Builds the list of events that are shown to the player from the records in MyAvatarData.
 * ResetEventData() empties EventList and lets a temporary EventLister go through each kind of
 * event, which drops those that do not apply now and pairs the others with the player's own
 * progress by ID. IsFirstTopUp() then answers from the finished list. The list does not follow the
 * clock: an event that starts or ends shows up only after the next ResetEventData().
 */
#include "game/data/events/AvatarEventData.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/ui/framework/UIManager.h"
#include "schema/design/Attendance.h"
#include "schema/design/Event.h"
#include "schema/wire/Attendance.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/GoalEvent.h"
#include "schema/wire/ItemEvent.h"
#include "schema/wire/LuckyBag.h"

#include <algorithm>

namespace {

using engine::DateTime;

// Fills the list of events. Each kind of event has its own function; ListAll() calls them in the order of display.
class EventLister {
 public:
  // Keeps references to both arguments, so the lister must not outlive them.
  EventLister(const MyAvatarData& avatar, std::vector<std::shared_ptr<EventData>>& events)
      : avatar_(avatar), events_(events), now_(ServerNow()) {}

  void ListAll() {
    ListAttendances();
    ListFirstPayment();
    ListSales();
    ListAchievements(PayEventType::MoneyAchieveEvent, avatar_.MoneyAchieveEventList,
                     &Kivra::MoneyAchieveEvent::MoneyAchieveEventRef, avatar_.AvatarMoneyAchieveEventList,
                     &Kivra::AvatarMoneyAchieveEvent::MoneyAchieveEventRef);
    ListGoalItems();
    ListAchievements(PayEventType::GoalAchieveEvent, avatar_.GoalAchieveEventList,
                     &Kivra::GoalAchieveEvent::GoalAchieveEventRef, avatar_.AvatarGoalAchieveEventList,
                     &Kivra::AvatarGoalAchieveEvent::GoalAchieveEventRef);
    ListPeriodItems();
    ListLuckyBags();
    ListRepeatedSales(avatar_.DailyItemEventList, &Kivra::DailyItemEvent::DailyItemEventRef,
                      avatar_.AvatarDailyItemEventList, &Kivra::AvatarDailyItemEvent::DailyItemEventRef,
                      Kivra::Blueprint::DailyItemEventType::Basic, PayEventType::DailyItemEvent,
                      PayEventType::DailyLuxuryItemEvent);
    ListRepeatedSales(avatar_.MonthItemEventList, &Kivra::MonthItemEvent::MonthItemEventRef,
                      avatar_.AvatarMonthItemEventList, &Kivra::AvatarMonthItemEvent::MonthItemEventRef,
                      Kivra::Blueprint::MonthItemEventType::Basic, PayEventType::MonthItemEvent,
                      PayEventType::MonthLuxuryItemEvent);
  }

 private:
  template <class T>
  using List = MyAvatarData::List<T>;
  // A getter that returns an ID. Records name theirs differently, such as AttendanceRef() and
  // SaleItemRef(), and passing the getter lets one Find() serve them all.
  template <class T>
  using Ref = std::int32_t (T::*)() const;

  void Add(PayEventType type, std::int32_t id, EventData::AnyRecord event, EventData::AnyRecord progress,
           bool paymentFirst = false) {
    events_.push_back(std::make_shared<EventData>(type, id, std::move(event), std::move(progress), paymentFirst));
  }

  // Returns the first record with this ID, or nullptr if the player has none, which callers pass
  // on as missing progress.
  template <class T>
  static std::shared_ptr<T> Find(const List<T>& list, Ref<T> ref, std::int32_t id) {
    auto found = std::ranges::find_if(list, [&](const auto& record) { return record && ((*record).*ref)() == id; });
    return found == list.end() ? nullptr : *found;
  }

  template <class Event>
  bool IsRunning(const Event& event) const {
    // Both ends are excluded: an event from 10:00 to 12:00 is not running at exactly 10:00 or
    // 12:00.
    return event.StartAt() < now_ && now_ < event.EndAt();
  }

  void ListAttendances() {
    for (const auto& event : avatar_.AttendanceEvents) {
      if (!event || !IsRunning(*event)) continue;
      std::int32_t id = event->AttendanceEventRef();
      Add(PayEventType::AttendanceEvent, id, event,
          Find(avatar_.AvatarAttendanceEvents, &Kivra::AvatarAttendanceEvent::AttendanceRef, id));
    }
    // Unlike the events above, this one is left out if the player has no record of their own for
    // it.
    if (const auto& event = avatar_.AttendanceComebackEvent;
        event && IsRunning(*event) && avatar_.AvatarAttendanceComebackEvent) {
      Add(PayEventType::AttendanceComebackEvent, event->AttendanceComebackEventRef(), event,
          avatar_.AvatarAttendanceComebackEvent);
    }
    // This period is the player's own and ends at ExpireAt. There is no event record for it, so
    // the design takes that place, and without a design nothing is listed.
    if (const auto& starter = avatar_.AvatarAttendanceStarter; starter && starter->ExpireAt() > now_) {
      std::int32_t id = starter->AttendanceStarterRef();
      auto design = Designs().AttendanceStarter->Item(id);
      if (design) Add(PayEventType::AttendanceStarter, id, design, starter);
    }
    // The months must agree: a calendar for month 5 is no longer listed in month 6, even if newer
    // data has not arrived yet.
    if (avatar_.Attendance && avatar_.Attendance->Month() == now_.Month()) {
      Add(PayEventType::Attendance, 0, avatar_.Attendance, avatar_.AvatarAttendance);
    }
  }

  void ListFirstPayment() {
    const auto& event = avatar_.PaymentFirstEvent;
    if (!event || !IsRunning(*event)) return;
    // There is no progress to look up. Instead the flag goes along, which IsFirstTopUp() needs.
    Add(PayEventType::PaymentFirstEvent, event->PaymentFirstEventRef(), event, nullptr, avatar_.PaymentFirst);
  }

  void ListSales() {
    for (const auto& event : avatar_.SpecialItemEventList) {
      // The limit itself is enough: a player of level 10 sees a sale with limit 10. A sale without
      // slots is left out.
      if (avatar_.Level < event->LevLimit() || !IsRunning(*event) || event->SlotList().empty()) continue;
      std::int32_t id = event->SpecialItemEventRef();
      // Every type other than Basic is listed as luxury, so a new type would be too unless it is
      // handled here.
      bool isBasic = event->EventType() == Kivra::Blueprint::SpecialItemEventType::Basic;
      Add(isBasic ? PayEventType::SpecialItemEvent : PayEventType::LuxuryItemEvent, id, event,
          Find(avatar_.AvatarSpecialItemEventList, &Kivra::AvatarSpecialItemEvent::SpecialItemEventRef, id));
    }
  }

  template <class Event, class Progress>
  void ListAchievements(PayEventType type, const List<Event>& events, Ref<Event> ref, const List<Progress>& progresses,
                        Ref<Progress> progressRef) {
    for (const auto& event : events) {
      // Checked when the template is compiled: an event type without LevLimit() is accepted as
      // well, and its events are listed at any level.
      if constexpr (requires { event->LevLimit(); }) {
        if (avatar_.Level < event->LevLimit()) continue;
      }
      if (event->StepList().empty() || !IsRunning(*event)) continue;
      std::int32_t id = ((*event).*ref)();
      auto progress = Find(progresses, progressRef, id);
      // The record is shared with `avatar_`, so the reset below changes the player's data itself,
      // not a copy for the list. Events that do not repeat keep their progress after ExpireAt.
      if (progress && event->Repeat() && now_ > progress->ExpireAt()) {
        // The next period has begun, so the progress starts again.
        progress->SetActionValue(0);
        progress->SetRewardStep(0);
      }
      Add(type, id, event, progress);
    }
  }

  void ListGoalItems() {
    for (const auto& event : avatar_.GoalItemEventList) {
      if (avatar_.Level < event->LevLimit() || event->StepList().empty()) continue;
      std::int32_t id = event->SaleItemRef();
      // Looked up before the time is checked, because it decides which end counts. If EndAt is
      // 12:00 and RewardExpireAt is 15:00, then at 13:00 a player with progress still sees the
      // offer and others do not.
      auto progress = Find(avatar_.AvatarGoalItemEventList, &Kivra::AvatarGoalItemEvent::SaleItemRef, id);
      // A player who has bought the offer has more time to collect its rewards.
      if (progress ? event->RewardExpireAt() > now_ : IsRunning(*event)) {
        Add(PayEventType::GoalItemEvent, id, event, progress);
      }
    }
  }

  void ListPeriodItems() {
    for (const auto& event : avatar_.PeriodItemEventList) {
      std::int32_t id = event->PeriodItemEventRef();
      // An item that is paid for stays in the list until its last reward has been collected.
      bool paysOut = avatar_.GetPeriodItemRemainDays(id) > 0 || avatar_.CanCollect(id);
      // Left out only if the item is neither on sale nor pays out. One that is no longer sold but
      // has 3 days left stays; with 0 days left and nothing to collect it goes.
      if (!avatar_.IsSalePeriodItem(id) && !paysOut) continue;
      // The progress calls the ID SaleItemRef() and the event calls it PeriodItemEventRef(), but
      // both must hold the same number to be paired.
      Add(PayEventType::PeriodItemEvent, id, event,
          Find(avatar_.AvatarPeriodItemEventList, &Kivra::AvatarPeriodItemEvent::SaleItemRef, id));
    }
  }

  void ListLuckyBags() {
    for (const auto& event : avatar_.LuckyBagEventList) {
      if (avatar_.Level < event->LevLimit() || !IsRunning(*event)) continue;
      Add(PayEventType::LuckyBagEvent, event->LuckyBagEventRef(), event, nullptr);
    }
  }

  // Lists daily or monthly sales. They have no end time: they run as long as the server lists them.
  template <class Event, class Progress, class Type>
  void ListRepeatedSales(const List<Event>& events, Ref<Event> ref, const List<Progress>& progresses,
                         Ref<Progress> progressRef, Type basic, PayEventType basicType, PayEventType luxuryType) {
    for (const auto& event : events) {
      if (avatar_.Level < event->LevelLimit() || event->SlotList().empty()) continue;
      std::int32_t id = ((*event).*ref)();
      // The caller supplies the value that means Basic and the two types to choose from, so daily
      // and monthly sales share this code.
      Add(event->EventType() == basic ? basicType : luxuryType, id, event, Find(progresses, progressRef, id));
    }
  }

  const MyAvatarData& avatar_;
  std::vector<std::shared_ptr<EventData>>& events_;
  // Read once, so that all events of one list are judged by the same moment.
  DateTime now_;
};

}  // namespace

AvatarEventData::AvatarEventData() = default;
AvatarEventData::~AvatarEventData() = default;

void AvatarEventData::ResetEventData() {
  EventList.clear();
  // Without an avatar the list stays empty.
  if (const auto& avatar = DataManager::Instance().MyAvatar) EventLister(*avatar, EventList).ListAll();
  // Comes last, so that EventList is complete when the popup is added.
  UIManager::Instance().AddEventPopup();
}

bool AvatarEventData::IsFirstTopUp() const {
  auto offer = FindBy(EventList, &EventData::EventType, PayEventType::PaymentFirstEvent);
  // False as well if the offer is not in the list, for example before the first ResetEventData()
  // or after the event has ended and the list was built again.
  return offer && !offer->PaymentFirst;
}
