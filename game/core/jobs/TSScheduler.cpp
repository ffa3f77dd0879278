#include "game/core/jobs/TSScheduler.h"

#include "game/core/timers/TimerManager.h"
#include "game/net/NetworkManager.h"

engine::DateTime TSScheduler::Now() const { return NetworkManager::Instance().Now(); }

engine::Subscription TSScheduler::Schedule(double seconds, std::function<void()> work) {
  TimerManager::TimerItem timer = TimerManager::Instance().RunAfter(seconds, std::move(work));
  return engine::Subscription([timer]() mutable { timer.Dispose(); });
}
