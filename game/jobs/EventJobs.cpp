#include "game/jobs/EventJobs.h"

#include "engine/platform/Log.h"
#include "game/core/jobs/JobHelper.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/events/EventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/net/NetworkManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"

engine::Routine Jobs::ApplyMoneyAchieveEventChanges(std::vector<std::shared_ptr<Kivra::MoneyAchieveEventChangeBase>>) {
  engine::Pending("Jobs.ApplyMoneyAchieveEventChanges");
  co_return;
}

void Jobs::UpdateEventDataAndUI() {
  DataManager::Instance().MyAvatar->EventData->ResetEventData();
  JobHelper::Push(InstallEventNotifications());
  engine::Pending("NewAllShopWidget.ChangeState");
  engine::Pending("LoginEventWidget.ChangeState");
  MainHUDWidget::SetDirtyNewIcon();
}

static void WaitForNextEnd(AvatarEventData& events) {
  engine::DateTime now = NetworkManager::Instance().Now(), next = engine::DateTime::MaxValue();
  for (const auto& event : events.EventList) {
    if (event->ExpireAt > now && event->ExpireAt < next) next = event->ExpireAt;
  }
  // The timer that runs comes first. One whose time is over has run already.
  bool isWaiting = events.EventResetTime > now && events.EventResetTime <= next;
  if (next == engine::DateTime::MaxValue() || isWaiting) return;
  events.EventResetTime = next;
  events.EventResetTimer = TimerManager::Instance().LazyRunAt(next, Jobs::UpdateEventDataAndUI).AsSubscription();
}

engine::Routine Jobs::InstallEventNotifications() {
  WaitForNextEnd(*DataManager::Instance().MyAvatar->EventData);
  co_return;
}
