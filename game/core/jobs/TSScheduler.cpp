#include "game/core/jobs/TSScheduler.h"

#include "game/core/timers/TimerManager.h"
#include "game/net/NetworkManager.h"

engine::DateTime TSScheduler::Now() const { return NetworkManager::Instance().Now(); }

engine::Subscription TSScheduler::Schedule(double seconds, std::function<void()> work) {
  return TimerManager::Instance().RunAfter(seconds, std::move(work)).AsSubscription();
}
