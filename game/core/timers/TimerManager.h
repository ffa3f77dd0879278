#pragma once

#include "engine/reactive/Subscription.h"
#include "game/core/timers/TimerList.h"
#include "game/foundation/Action.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/scene/GOAction.h"

// What happens in the town that is shown at a given moment of the servers' time: a contest closes, an animal appears.
// The timers go with the town, and without one nothing is timed.
class TimerManager final : public ManagerBase<TimerManager>, public IUpdatable {
 public:
  // A timer in the hands of whoever may want to cancel it. Without a timer, or when that has run, there is nothing to
  // cancel.
  class TimerItem {
   public:
    TimerItem() = default;
    explicit TimerItem(const std::shared_ptr<ITimer>& timer) : timer_(timer) {}
    bool IsDisposed() const;
    void Dispose();

    // The timer as a subscription, whose end cancels it.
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
  // So many seconds later, when the servers have surely come so far.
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
