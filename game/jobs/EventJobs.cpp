#include "game/jobs/EventJobs.h"

#include "game/core/assets/ResourceHelper.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/events/EventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/jobs/events/AttendanceJobs.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/GoalEvent.h"

#include <algorithm>

engine::Routine Jobs::ApplyMoneyAchieveEventChanges(
    std::vector<std::shared_ptr<Kivra::MoneyAchieveEventChangeBase>> changes) {
  using Event = Kivra::AvatarMoneyAchieveEvent;
  auto& events = Me().AvatarMoneyAchieveEventList;
  for (const auto& change : changes) {
    if (const auto& step = change->MoneyAchieveEventChangeStep()) {
      if (auto event = FindBy(events, &Event::MoneyAchieveEventRef, step->MoneyAchieveEventRef()))
        event->SetRewardStep(step->RewardStep());
    } else if (const auto& value = change->MoneyAchieveEventChangeValue()) {
      if (auto event = FindBy(events, &Event::MoneyAchieveEventRef, value->MoneyAchieveEventRef()))
        event->SetActionValue(value->ActionValue());
    } else if (const auto& reset = change->MoneyAchieveEventChangeReset()) {
      auto event = FindBy(events, &Event::MoneyAchieveEventRef, reset->MoneyAchieveEventRef());
      if (!event) continue;
      event->SetActionValue(reset->ActionValue());
      event->SetRewardStep(reset->RewardStep());
      event->SetExpireAt(reset->ExpireAt());
    }
  }
  UpdateEventDataAndUI();
  co_return;
}

void Jobs::UpdateEventDataAndUI() {
  Me().EventData->ResetEventData();
  JobHelper::Push(InstallEventNotifications());
  if (ResourceHelper::IsFullAssetsLoaded()) Me().EventData->ChangedAt.Touch();
  HudNews::NewIcon = true;
  HudNews::PaymentFirst = true;
}

static void NoticeEndOfEvent() {
  Me().EventData->EventResetTime = engine::DateTime::MinValue();
  Jobs::UpdateEventDataAndUI();
}

// Starts the timer for the next end of an event. Called again after each change of the land, because that removes the
// timer.
static void WaitForNextEnd(AvatarEventData& events) {
  engine::DateTime now = ServerNow(), next = engine::DateTime::MaxValue();
  // An event that ended while there was no timer is handled now.
  if (events.EventResetTime != engine::DateTime::MinValue() && events.EventResetTime <= now)
    next = events.EventResetTime;
  for (const auto& event : events.EventList) {
    if (event->ExpireAt > now.AddSeconds(-TimerManager::kLaziness) && event->ExpireAt < next) next = event->ExpireAt;
  }
  // The HUD shows the offer for a first purchase until it ends.
  if (const auto& offer = Me().PaymentFirstEvent; offer && events.IsFirstTopUp()) next = std::min(next, offer->EndAt());
  if (next == engine::DateTime::MaxValue()) return;
  events.EventResetTime = next;
  events.EventResetTimer = TimerManager::Instance().LazyRunAt(next, NoticeEndOfEvent).AsSubscription();
}

// Starts the timer for midnight. A midnight that passed while there was no timer is handled now.
static void WaitForMidnight(AvatarEventData& events) {
  events.NextDayAt = std::min(events.NextDayAt, ServerNow().Date().AddDays(1));
  events.MidnightTimer = TimerManager::Instance().LazyRunAt(events.NextDayAt, Jobs::OpenNextDays).AsSubscription();
}

engine::Routine Jobs::InstallEventNotifications() {
  AvatarEventData& events = *Me().EventData;
  WaitForNextEnd(events);
  WaitForMidnight(events);
  co_return;
}
