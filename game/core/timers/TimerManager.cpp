/*
 * Runs actions once the servers' clock has reached their time. All overloads of RunAfter(),
 * RunAt() and LazyRunAt() end in the RunAt() that takes a Core::Action, which adds a JobTimer;
 * Update() then takes due timers from the front of the list. A TimerItem holds only a weak
 * reference, so keeping a handle does not keep its timer alive.
 */
#include "game/core/timers/TimerManager.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/ComponentType.h"
#include "game/core/GameManager.h"
#include "game/core/timers/JobTimer.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"

#include <cmath>
#include <utility>

namespace {

constexpr double kSecondsAfterFocus = 1;

// A null pointer becomes a function that does nothing, so the timer still exists and can be
// cancelled.
Core::Action<> ToAction(GOAction<>::Pointer action) {
  return [action = std::move(action)] {
    if (action) action->Do();
  };
}

std::string Write(engine::DateTime time) {
  return fmt::format("{:04}-{:02}-{:02} {:02}:{:02}:{:02}", time.Year(), time.Month(), time.Day(), time.Hour(),
                     time.Minute(), time.Second());
}

}  // namespace

bool TimerManager::TimerItem::IsDisposed() const {
  auto timer = timer_.lock();
  return !timer || timer->IsDisposed();
}

void TimerManager::TimerItem::Dispose() {
  // Emptying the handle makes a second call do nothing. The local pointer keeps the timer alive
  // until Remove() has returned.
  auto timer = std::exchange(timer_, {}).lock();
  if (!timer || timer->IsDisposed()) return;
  timer->Dispose();
  Instance().timers_.Remove(*timer);
}

engine::Subscription TimerManager::TimerItem::AsSubscription() const {
  // The subscription works on its own copy of the handle, so this TimerItem may be gone by then.
  return engine::Subscription([timer = *this]() mutable { timer.Dispose(); });
}

TimerManager::TimerItem TimerManager::RunAfter(double sec, Core::Action<> action) {
  return RunAt(ServerNow().AddSeconds(sec), std::move(action));
}

TimerManager::TimerItem TimerManager::RunAfter(double sec, GOAction<>::Pointer action) {
  return RunAfter(sec, ToAction(std::move(action)));
}

TimerManager::TimerItem TimerManager::RunAt(engine::DateTime dueTime, Core::Action<> action) {
  // Callers get an empty handle here, and the action is dropped. Add() does not make this check.
  if (!GameManager::IsTownJobReady()) return {};
  return Add(std::make_shared<JobTimer>(dueTime, std::move(action)));
}

TimerManager::TimerItem TimerManager::RunAt(engine::DateTime dueTime, GOAction<>::Pointer action) {
  return RunAt(dueTime, ToAction(std::move(action)));
}

TimerManager::TimerItem TimerManager::LazyRunAt(engine::DateTime dueTime, Core::Action<> action) {
  // With a laziness of 1.5, an action for 12:00:00 is due at 12:00:01.5.
  return RunAt(dueTime.AddSeconds(kLaziness), std::move(action));
}

TimerManager::TimerItem TimerManager::LazyRunAt(engine::DateTime dueTime, GOAction<>::Pointer action) {
  return LazyRunAt(dueTime, ToAction(std::move(action)));
}

TimerManager::TimerItem TimerManager::Add(std::shared_ptr<ITimer> timer) {
  TimerItem item(timer);
  timers_.Add(std::move(timer));
  return item;
}

void TimerManager::Update() {
  // Due timers wait for the first second after the focus: at 0.4 s nothing runs, at 1.0 s the loop
  // starts.
  engine::TimeSpan sinceFocus = engine::Clock::UtcNow() - GameManager::applicationFocusedAt;
  // Below 0 if the device's clock was set back meanwhile. The timers do not rest until it has caught up.
  if (std::abs(sinceFocus.TotalSeconds()) < kSecondsAfterFocus) return;
  // Read once, so an action that keeps scheduling itself for a later time cannot hold the loop
  // forever.
  engine::DateTime now = ServerNow();
  for (;;) {
    std::shared_ptr<ITimer> first = timers_.First();
    if (!first || first->DueTime() > now) return;
    // Removed before it runs, because the action may itself add timers, cancel them or unload the
    // town. A timer that throws is not tried again either.
    timers_.Remove(*first);
    try {
      first->Run();
    } catch (...) {
      engine::LogException("a timer");
    }
  }
}

void TimerManager::UnloadTown(bool /*switchTown*/) {
  // The list is emptied first, so whatever Dispose() sets off cannot change the list that this
  // loop walks through.
  TimerList dropped = std::exchange(timers_, {});
  for (auto& [dueTime, timer] : dropped) timer->Dispose();
}

void TimerManager::Print() const {
  for (auto& [dueTime, timer] : timers_) {
    DevCon::Log("{} [{}] {}", Write(dueTime), timer->IsDisposed() ? "True" : "False",
                engine::ReadableName(typeid(*timer)));
  }
  DevCon::Log("[EOT]");
}
