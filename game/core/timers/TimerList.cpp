/*
 * Finds a timer again through its due time, so DueTime() must not change while the timer is in the
 * list.
 */
#include "game/core/timers/TimerList.h"

#include "game/core/timers/ITimer.h"

#include <stdexcept>

void TimerList::Add(std::shared_ptr<ITimer> element) {
  if (!element) throw std::invalid_argument("element");
  engine::DateTime dueTime = element->DueTime();
  list_.emplace(dueTime, std::move(element));
}

void TimerList::Remove(const ITimer& element) {
  auto [first, last] = list_.equal_range(element.DueTime());
  for (; first != last; ++first) {
    // Several timers can share a due time; the pointer decides which one goes.
    if (first->second.get() != &element) continue;
    list_.erase(first);
    return;
  }
}
