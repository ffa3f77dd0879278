/*
 * Turns a repeating timer into a countdown by computing the time left afresh at each tick, so that
 * late ticks add no error.
 */
#include "game/ui/screens/shared/Countdown.h"

#include "engine/reactive/Observable.h"
#include "engine/widgets/Label.h"
#include "game/foundation/ServerTime.h"

#include <utility>

using engine::DateTime;
using engine::TimeSpan;

engine::Subscription Countdown(DateTime endAt, double everySeconds, std::function<void(TimeSpan)> onTick,
                               std::function<void()> onOver) {
  return Countdown([endAt] { return endAt; }, everySeconds, std::move(onTick), std::move(onOver));
}

engine::Subscription Countdown(std::function<DateTime()> endAt, double everySeconds,
                               std::function<void(TimeSpan)> onTick, std::function<void()> onOver) {
  // This first call is not filtered: if the end has already passed, onTick gets a negative time,
  // and onOver follows one interval later.
  onTick(endAt() - ServerNow());
  // With 2.5 seconds left and an interval of 1, onTick gets 2.5, 1.5 and 0.5, and the next tick
  // calls onOver.
  return engine::Timer(everySeconds, everySeconds)
      .Select([endAt = std::move(endAt)] { return endAt() - ServerNow(); })
      .TakeWhile([](TimeSpan left) { return left >= TimeSpan(); })
      .Subscribe(std::move(onTick), {}, std::move(onOver));
}

engine::Subscription ShowAge(engine::Label* label, std::function<std::string()> age) {
  auto write = [shown = engine::Ref(label), age = std::move(age)] {
    // The timer may outlive the label.
    if (shown) shown->text = age();
  };
  write();
  return engine::Timer(1, 1).Subscribe(write);
}
