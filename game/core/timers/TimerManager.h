#pragma once

#include "engine/reactive/Subscription.h"
#include "game/core/timers/TimerList.h"
#include "game/foundation/Action.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/scene/GOAction.h"

// Runs actions in the current town at given times of the servers' clock: a contest closes, an animal appears. The
// timers are removed when the town is unloaded. Without a town, RunAt() and RunAfter() do nothing.
class TimerManager final : public ManagerBase<TimerManager>, public IUpdatable {
 public:
  // A handle with which a timer can be cancelled. It does nothing if it has no timer or if the timer has already run.
  class TimerItem {
   public:
    TimerItem() = default;
    explicit TimerItem(const std::shared_ptr<ITimer>& timer) : timer_(timer) {}
    bool IsDisposed() const;
    void Dispose();

    // Returns a subscription that cancels the timer when it ends.
    engine::Subscription AsSubscription() const;
    void EndWith(engine::Component* owner) const { AsSubscription().EndWith(owner); }
    void EndWith(engine::SubscriptionSet& owner) const { AsSubscription().EndWith(owner); }

   private:
    std::weak_ptr<ITimer> timer_;
  };

  TimerItem RunAfter(double sec, Core::Action<> action);
  TimerItem RunAfter(double sec, GOAction<>::Pointer action);
  TimerItem RunAt(engine::DateTime dueTime, Core::Action<> action);
  TimerItem RunAt(engine::DateTime dueTime, GOAction<>::Pointer action);
  // LazyRunAt() runs the action this many seconds late, so that the servers have reached the time for certain.
  static constexpr double kLaziness = 1.5;
  TimerItem LazyRunAt(engine::DateTime dueTime, Core::Action<> action);
  TimerItem LazyRunAt(engine::DateTime dueTime, GOAction<>::Pointer action);
  TimerItem Add(std::shared_ptr<ITimer> timer);

  void Update() override;
  void UnloadTown(bool switchTown) override;
  void Print() const;

 private:
  TimerList timers_;
};
