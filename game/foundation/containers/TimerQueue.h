#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/containers/PriorityQueue.h"

// Values that become due at a date and time. The earliest comes first.
template <class V>
class TimerQueue : public PriorityQueue<engine::DateTime, V> {
 public:
  // Returns the earliest value if it is due, or else an empty value. Throws std::out_of_range if the queue is empty.
  V PeekIfTimeOut(engine::DateTime now) {
    auto first = this->First();
    return first->first <= now ? first->second : V();
  }
};
